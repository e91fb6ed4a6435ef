import { decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The last results of practising one word. */
export class WordPracticeRecordData extends jsonRecord({
  wordId: text,
  studentId: text,
  wordName: text,
  /** The scores of reading the word aloud, and of reading it from its phonetic symbols. */
  reading: decimal,
  readingPron: decimal,
  /** These are 0 for a right answer. */
  paraphraseChoice: integer,
  wordChoice: integer,
  listenParaphraseChoice: integer,
  wordSpell: integer,
}) {
  get id(): string | null {
    return this.wordId
  }
}
