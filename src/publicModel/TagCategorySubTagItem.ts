import { asMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ExpandDubVideoConditionPickItem } from './ExpandDubVideoConditionPickItem.ts'

export class TagCategorySubTagItem extends ExpandDubVideoConditionPickItem {
  constructor(
    readonly id: string,
    name: string,
  ) {
    super(name)
  }

  static fromJson(json: unknown): TagCategorySubTagItem | null {
    const map = asMap(json) ?? {}
    const id = VLMap.value(map, 'id', 'text')
    const name = VLMap.value(map, 'name', 'text')
    return VLString.isNotEmpty(id) && VLString.isNotEmpty(name) ? new TagCategorySubTagItem(id, name) : null
  }

  toJson() {
    return { id: this.id, name: this.name }
  }

  copyWith(isPicked: boolean): TagCategorySubTagItem {
    return Object.assign(new TagCategorySubTagItem(this.id, this.name), { isPicked })
  }
}
