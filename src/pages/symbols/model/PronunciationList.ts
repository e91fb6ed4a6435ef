import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** A phonetic symbol in the list of all. */
export class PronunciationList extends jsonRecord(
  forgiving({
    fileUrl: text,
    id: lenientText,
    name: text,
    phoneme: text,
    seq: decimal,
    type: decimal,
    url: text,
    videoUrl: text,
    tips: text,
    description: text,
    questionLibCount: decimal,
    creator: text,
    updator: text,
    createAt: text,
    updateAt: text,
    /** How the pupil has read its words, as a number. */
    averScore: lenientText,
  }),
) {}
