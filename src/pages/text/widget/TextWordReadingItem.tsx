import type { ReactNode } from 'react'
import type { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from '@/common/widgets/question/TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'
import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { type Accent, pronunciationOf } from '@/pages/word/utils/wordSound.ts'
import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes as Phonemes } from '@/pages/word/widget/TGBookUnitDetailItemOralQuestionOralPageScoreWidgets_Phonemes.tsx'
import { WordAccentSwitch } from '@/pages/word/widget/WordAccentSwitch.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { TextReadingItem, TextReadingItemState } from './TextReadingItemState.tsx'
import styles from './TextWordReadingItem.module.css'

/** The page of one word of a text. */
export class TextWordReadingItem extends TextReadingItem<WordDetailsModel> {
  override createState() {
    return new _TextWordReadingItemState()
  }
}

/** From here on a name is written smaller. */
const longName = 14

class _TextWordReadingItemState extends TextReadingItemState<WordDetailsModel> {
  private _accent: Accent = 1

  /** The other accent stands in for a missing one. */
  protected override get model(): VLAudioItem | null {
    const { question: word } = this.widget.reading
    const accents: Accent[] = this._accent === 1 ? [1, 0] : [0, 1]
    return accents.map(accent => pronunciationOf(word, accent)).find(({ url }) => url) ?? null
  }

  private readonly switchAccent = (accent: Accent) => {
    this.setState(() => {
      this._accent = accent
    })
    this.reader.changeModel(this.model)
  }

  protected override textOf(): ReactNode {
    const { name, enSoundMark, usaSoundMark, ...word } = this.widget.reading.question
    const { paraphrase, standardParaphrase, textBookParaphrase, translate } = word
    const style = { color: '#999', fontSize: ScaleEdgeInset.vlSetWidth(15) }
    return (
      <div className={styles.word}>
        <h2 className={`${styles.name} ${(name ?? '').length > longName ? styles.long : ''}`}>{name}</h2>
        <WordAccentSwitch accent={this._accent} onSwitch={this.switchAccent}>
          <span className={styles.soundMark}>{this._accent === 1 ? enSoundMark : usaSoundMark}</span>
        </WordAccentSwitch>
        <p>
          {WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate, { style })}
        </p>
      </div>
    )
  }

  protected override scoresOf({ resultOfWord }: OralEvaluatedItemV2): ReactNode {
    if (!resultOfWord) return null
    const phonemeItems = PhonemeScoreItem.items(resultOfWord.details)
    const score = resultOfWord.overall ?? 0
    return <Phonemes {...{ score, phonemeItems }} barHeight={100} showTopScore showBottomScore={false} />
  }
}
