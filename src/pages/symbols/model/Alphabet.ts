import { jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { SymbolsWordReadingAnswerCache } from './SymbolsWordReadingAnswerCache.ts'

/** How the pupil has read the words with the same letters for a sound, in homework. */
export class Alphabet extends jsonRecord({
  id: text,
  /** The letters. */
  name: text,
  wordList: list(SymbolsWordReadingAnswerCache),
}) {}
