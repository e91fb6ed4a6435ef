import { forgiving, jsonRecord, texts } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const fields = forgiving({ words: texts, soundmarks: texts })

/** Words and phonetic symbols that a pupil got wrong. */
export class FalliblePoints extends jsonRecord(fields) {}

/** Words and phonetic symbols that a pupil read well. */
export class QualifiedPoints extends jsonRecord(fields) {}
