import { asMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ExpandDubVideoConditionPickItem } from '@/publicModel/ExpandDubVideoConditionPickItem.ts'

/** An entry of one of the server's dictionaries. */
export class DataParamItem extends ExpandDubVideoConditionPickItem {
  constructor(
    readonly id: string,
    name: string,
    /** What requests say for it. */
    readonly value: string,
    /** The dictionary. */
    readonly param: string | null = null,
  ) {
    super(name)
  }

  /** Null unless it can be shown and asked for. */
  static fromJson(json: unknown): DataParamItem | null {
    const text = (key: string) => VLMap.value(asMap(json) ?? {}, key, 'text')
    const [id, name, value] = [text('id'), text('name'), text('value')]
    if (!VLString.isNotEmpty(id) || !VLString.isNotEmpty(name) || !VLString.isNotEmpty(value)) return null
    return new DataParamItem(id, name, value, text('param'))
  }

  toJson() {
    const { id, name, value, param } = this
    return { id, name, value, ...(param === null ? {} : { param }) }
  }

  copyWith(isPicked: boolean): DataParamItem {
    const { id, name, value, param } = this
    return Object.assign(new DataParamItem(id, name, value, param), { isPicked })
  }
}
