import { findGroups } from '@/plugins/base_kit/base/extension/textGroups.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { TextStyle } from '@/plugins/base_ui/widgets/textspan/RichStyle.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { VLRichText } from '@/plugins/base_ui/widgets/textspan/VLRichText.tsx'
import type { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'

interface RichTextOptions {
  /** Takes the tapped word. */
  onTapBlock?: ((word: string) => void) | undefined
}

/** An engine writes quotation marks and the like in its own way, so that the text need not hold them as they are. */
const betweenMarks = /^\p{P}*(.*\P{P})?\p{P}*$/su
const wordOf = (word: string) =>
  TextSpanUtils.convertRemoveLabel(word).replaceAll('’', "'").replace(betweenMarks, '$1')

/** A text has "{read?red/r eh d}" where the engine is to hear "red". */
const spellingsIn = (text: string) =>
  new Map(
    findGroups(text, '{', '}').flatMap(({ content }) => {
      const [shown = '', heard = ''] = content.split(/[?/]/)
      return content.includes('?') ? [[heard, shown]] : []
    }),
  )

/** A text that was read aloud, each word in the colour of its score. Make a new one for each drawing. */
export class OralEvaluatedItemRichTextV2 extends VLRichText {
  constructor(
    text: string,
    wordScores: readonly OralEvaluatedItemWordScoreV2[],
    style: TextStyle,
    { onTapBlock }: RichTextOptions = {},
  ) {
    // The engine hears the spoken part of "[shown/spoken]". The pupil reads the other one.
    const shown = wordScores.length > 0 ? VLString.convertRemoveNum(text, { isSave: true }) : text
    super(shown, wordScores, style, {
      onTapBlock,
      wordOf,
      spellings: spellingsIn(text),
      skipsAlternatives: true,
    })
  }
}
