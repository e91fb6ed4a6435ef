import { memo, type ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import { SearchWordExtension } from '@/pages/word/SearchWord/SearchWordExtension.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'
import { whenUncovered } from '@/toolkit/seen.ts'

export type OnLookUp = (end: Promise<void>) => void

interface ScoredTextProps {
  /** With markup. */
  text: string
  /** Null before it was read, and for a pupil who may not see how. */
  words: readonly OralEvaluatedItemWordScoreV2[] | null
  /** Told when a word is looked up. The promise ends once the pupil is back at the text. */
  onLookUp?: OnLookUp | undefined
}

/** A text in the colours of how it was read. Then its words explain themselves by a tap. */
export const ScoredText = memo(function ScoredText({ text, words, onLookUp }: ScoredTextProps) {
  return words ? new ScoredWords(text, words, onLookUp).toElement() : TextSpanUtils.getSpan(text)
})

class ScoredWords extends AppWidget {
  constructor(
    readonly text: string,
    readonly words: readonly OralEvaluatedItemWordScoreV2[],
    readonly onLookUp: OnLookUp | undefined,
  ) {
    super()
  }

  override createState() {
    return new ScoredWordsState()
  }
}

class ScoredWordsState extends SearchWordExtension(AppWidgetState)<ScoredWords> {
  override build(): ReactNode {
    const { text, words, onLookUp } = this.widget
    const onTapBlock = (word: string) => {
      // The screen may have been left before the word is found.
      const { context } = this
      const end = this.showDialogOnTapWord(word).then(() => whenUncovered(context))
      onLookUp?.(end)
    }
    return new OralEvaluatedItemRichTextV2(text, words, {}, { onTapBlock }).richText
  }
}
