import { jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OptionsTypeList } from './OptionsTypeList.ts'

/** A choice question of a word. */
export class TitleType extends jsonRecord({
  id: text,
  optionsTypeList: list(OptionsTypeList),
  text,
}) {}
