import { memo, type ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import { SearchWordExtension } from '@/pages/word/SearchWord/SearchWordExtension.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'

interface ScoredTextProps {
  /** With markup. */
  text: string
  /** Null before it was read, and for a pupil who may not see how. */
  words: readonly OralEvaluatedItemWordScoreV2[] | null
}

/** A text in the colours of how it was read. Then its words explain themselves by a tap. */
export const ScoredText = memo(function ScoredText({ text, words }: ScoredTextProps) {
  return words ? new ScoredWords(text, words).toElement() : TextSpanUtils.getSpan(text)
})

class ScoredWords extends AppWidget {
  constructor(
    readonly text: string,
    readonly words: readonly OralEvaluatedItemWordScoreV2[],
  ) {
    super()
  }

  override createState() {
    return new ScoredWordsState()
  }
}

class ScoredWordsState extends SearchWordExtension(AppWidgetState)<ScoredWords> {
  override build(): ReactNode {
    const { text, words } = this.widget
    const onTapBlock = (word: string) => void this.showDialogOnTapWord(word)
    return new OralEvaluatedItemRichTextV2(text, words, {}, { onTapBlock }).richText
  }
}
