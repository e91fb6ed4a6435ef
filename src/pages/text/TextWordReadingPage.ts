import type { ReactNode } from 'react'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import type { TextWordAnswerCache } from './cache/TextWordAnswerCache.ts'
import { PagedText } from './run/PagedText.tsx'
import { type TextPracticeOptions, TextPracticePage } from './run/TextPracticePage.ts'
import { wordPart } from './run/textParts.ts'
import { TextWordReadingItem } from './widget/TextWordReadingItem.tsx'

/** The pupil reads the words of a text aloud. */
export class TextWordReadingPage extends TextPracticePage {
  override readonly practiceType = TextPracticeType.wordReading
  protected override readonly uploadName = 'TextWordReading'

  constructor(
    readonly words: readonly WordDetailsModel[],
    options: TextPracticeOptions,
  ) {
    super(options)
  }

  protected override get questions() {
    return this.words
  }

  override createState() {
    return new _TextWordReadingPageState()
  }
}

class _TextWordReadingPageState extends PagedText(wordPart)<TextWordReadingPage> {
  protected override readonly title = '词汇朗读'

  override initState(): void {
    super.initState()
    void this.openText(this.widget.words)
  }

  protected override documentOf(answers: ReadonlyMap<string, TextWordAnswerCache>): object {
    return [...answers.values()]
  }

  protected override buildCard(word: WordDetailsModel, index: number): ReactNode {
    return new TextWordReadingItem(this.readingOf(word, index)).toElement()
  }
}
