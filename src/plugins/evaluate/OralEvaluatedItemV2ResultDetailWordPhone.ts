import { phoneTable } from '@/plugins/base_kit/base/extension/phoneTable.ts'
import { OralEvaluatedItemV2ResultDetailWordSyllable } from './OralEvaluatedItemV2ResultDetailWordSyllable.ts'

const symbols = new Map([
  ...phoneTable,
  ['axr', '\u025a\u025d:'],
  ['ao r', 'ɔr'],
  ['aa r', 'ɑr'],
  ['ih r', 'ɪr'],
  ['eh r', 'ɛr'],
  ['uh r', 'ʊr'],
  ['g', 'g'],
])

/** A phone of a word; `char` is the engine's phone code. */
export class OralEvaluatedItemV2ResultDetailWordPhone extends OralEvaluatedItemV2ResultDetailWordSyllable {
  /** The phone as an IPA symbol. */
  get phone(): string {
    const code = this.char ?? ''
    return symbols.get(code) ?? code
  }
}
