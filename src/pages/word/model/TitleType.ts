import { type Field, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OptionsTypeList } from './OptionsTypeList.ts'

const options = list(OptionsTypeList)

/** Words can share a meaning. Nobody can tell two options with the same text apart, so both are right. */
const optionsOfQuestion: Field<OptionsTypeList[]> = {
  ...options,
  read(value, key) {
    const all = options.read(value, key) ?? []
    const right = all.flatMap(each => (each.answer && each.text ? each.text : []))
    for (const each of all) if (right.includes(each.text ?? '')) each.answer = true
    return all
  },
}

/** A choice question of a word. */
export class TitleType extends jsonRecord({
  id: text,
  optionsTypeList: optionsOfQuestion,
  text,
}) {}
