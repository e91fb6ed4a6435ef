import { jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const anyText = { ...text, initial: () => '' }

/** A phonetic part of a word, with its sound. */
export class PhoneticData extends jsonRecord({
  phonetic: anyText,
  audioFile: anyText,
}) {}
