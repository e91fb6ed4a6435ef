import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { records } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { PronunciationList } from './PronunciationList.ts'

const { read, write } = records(PronunciationList)

/** A kind of sound with its symbols. */
export class SymbolsDetailsModel extends jsonRecord(
  forgiving({
    id: decimal,
    name: text,
    pronunciationList: { read, write },
  }),
) {}
