import { isMap } from '@/platform/json.ts'
import { type Field, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { PhoneticData } from './PhoneticData.ts'

const phonetics: Field<PhoneticData[]> = {
  ...list(PhoneticData),
  read: value => (Array.isArray(value) ? value.filter(isMap).map(each => PhoneticData.fromJson(each)) : null),
}

/** A word cut into its parts. */
export class SyllableJsonVo extends jsonRecord({
  /** Parted by "/"; a part may stand in brackets. */
  syllable: text,
  ukList: phonetics,
  usList: phonetics,
}) {}
