import type { ReactNode } from 'react'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { Paragraphs } from '../model/Paragraphs.ts'
import { stretchOf } from '../model/stretchOf.ts'
import { ScoredText } from './ScoredText.tsx'
import { ScorePanel } from './ScorePanel.tsx'
import { type Reading, TextReadingItem, TextReadingItemState } from './TextReadingItemState.tsx'
import { Translation } from './Translation.tsx'

/** So many parts of a result are shown in colour to a pupil without a study card. */
const partsOfLocked = (count: number) => (count > 3 ? 3 : 1)

/** The page of one paragraph. */
export class ParagraphItem extends TextReadingItem<Paragraphs> {
  constructor(
    reading: Reading<Paragraphs>,
    readonly showTranslation: boolean,
  ) {
    super(reading)
  }

  override createState() {
    return new _ParagraphItemState()
  }
}

class _ParagraphItemState extends TextReadingItemState<Paragraphs, ParagraphItem> {
  protected override get model(): VLAudioItem | null {
    const { question } = this.widget.reading
    return stretchOf(question.audioUrl, question)
  }

  protected override textOf(result: OralEvaluatedItemV2 | null): ReactNode {
    const { originalText, translatedText } = this.widget.reading.question
    const details = result?.resultOfParagraph?.details ?? null
    const shown = this.isLocked ? details?.slice(0, partsOfLocked(details.length)) : details
    return (
      <>
        <ScoredText
          text={(originalText ?? '').trim()}
          words={shown?.flatMap(part => part.wordScoreList) ?? null}
        />
        {this.widget.showTranslation && <Translation text={translatedText} />}
      </>
    )
  }

  protected override scoresOf({ resultOfParagraph }: OralEvaluatedItemV2): ReactNode {
    return resultOfParagraph && <ScorePanel {...resultOfParagraph} />
  }
}
