import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { MarkupParser } from './MarkupParser.ts'
import { WordItemScore } from './WordItemScore.ts'

/** Latin words without the punctuation around them; other scripts character by character. */
const wordsOf = (piece: string): string[] =>
  /[a-zA-Z]/.test(piece) ? VLString.endsWithPunctuation(piece) : [...piece]

export class RichWord {
  /** The words of a marked-up sentence, all with the same score. */
  static splitSentences(text: string | null | undefined, score: number): WordItemScore[] {
    if (text == null) return []
    const shown = VLString.setPhones(VLString.convertRemoveText(text.replaceAll('’', "'")))
    const plain = MarkupParser.convertRemoveLabel(shown, { removeRt: true }).replaceAll(/<\/?rt>/g, '')
    return plain
      .split(/[ \n]/)
      .flatMap(wordsOf)
      .map(word => new WordItemScore(word, score))
  }
}
