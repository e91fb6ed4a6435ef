import { isMap } from '@/platform/json.ts'
import { decimal, type Field, record } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2ResultSentenceFluency } from './OralEvaluatedItemV2ResultSentenceFluency.ts'

// The engines send a fluency as a map with "overall", or as that number alone.

/** Kept as a number. */
export const fluencyNumber: Field<number> = {
  read(value, key) {
    const overall = isMap(value) ? (value.overall ?? null) : value
    return overall === null ? null : decimal.read(overall, key)
  },
}

const fluency = record(OralEvaluatedItemV2ResultSentenceFluency)

/** Kept as a record, which stays empty unless a map came. */
export const fluencyRecord: Field<OralEvaluatedItemV2ResultSentenceFluency> = {
  ...fluency,
  read: (value, key) => fluency.read(isMap(value) ? value : {}, key),
}
