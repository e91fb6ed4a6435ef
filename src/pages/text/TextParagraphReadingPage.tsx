import type { ReactNode } from 'react'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { TextParagraphAnswerCache } from './cache/TextParagraphAnswerCache.ts'
import type { Paragraphs } from './model/Paragraphs.ts'
import { PagedText } from './run/PagedText.tsx'
import { type TextPracticeOptions, TextPracticePage } from './run/TextPracticePage.ts'
import { paragraphPart } from './run/textParts.ts'
import { ParagraphItem } from './widget/ParagraphItem.tsx'
import { TranslationSwitch } from './widget/TranslationSwitch.tsx'

/** The pupil reads a text aloud, paragraph by paragraph. */
export class TextParagraphReadingPage extends TextPracticePage {
  override readonly practiceType = TextPracticeType.fullReading
  protected override readonly uploadName = 'TextParagraphReading'

  constructor(
    readonly paragraphs: readonly Paragraphs[],
    options: TextPracticeOptions,
  ) {
    super(options)
  }

  protected override get questions() {
    return this.paragraphs
  }

  override get answerId(): string | null {
    return this.courseTask?.id ?? this.itemId
  }

  override createState() {
    return new _TextParagraphReadingPageState()
  }
}

class _TextParagraphReadingPageState extends PagedText(paragraphPart)<TextParagraphReadingPage> {
  protected override readonly title = '课文朗读'
  private _showTranslation = false

  override initState(): void {
    super.initState()
    void this.openText(this.widget.paragraphs)
  }

  protected override documentOf(answers: ReadonlyMap<string, TextParagraphAnswerCache>): object {
    return answers
  }

  protected override buildCard(paragraph: Paragraphs, index: number): ReactNode {
    const reading = this.readingOf(paragraph, index)
    return new ParagraphItem(reading, this._showTranslation).toElement()
  }

  protected override buildAction(): ReactNode {
    const flip = () =>
      this.setState(() => {
        this._showTranslation = !this._showTranslation
      })
    return <TranslationSwitch value={this._showTranslation} onChanged={flip} />
  }
}
