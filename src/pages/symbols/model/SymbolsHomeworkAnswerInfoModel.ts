import { jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { Alphabet } from './Alphabet.ts'

/** What is handed in of a homework with a phonetic symbol. */
export class SymbolsHomeworkAnswerInfoModel extends jsonRecord({
  id: text,
  /** The symbol as it is written. */
  name: text,
  alphabetList: list(Alphabet),
}) {}
