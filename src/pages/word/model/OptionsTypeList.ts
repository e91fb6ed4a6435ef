import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { type Field, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Also comes as a text. */
const lenientBool: Field<boolean> = { read: value => JsonUtils.tryGetBool({ value }, 'value') }

/** One option of a choice question. */
export class OptionsTypeList extends jsonRecord({
  /** Whether it is the right one. */
  answer: lenientBool,
  id: text,
  text,
  /** Whether the pupil has chosen it. */
  isChoice: { read: (value: unknown) => value === true, initial: (): boolean => false },
}) {}
