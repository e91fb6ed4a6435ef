import { asMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ExpandDubVideoConditionPickItem } from './ExpandDubVideoConditionPickItem.ts'
import { TagCategorySubTagItem } from './TagCategorySubTagItem.ts'

export class TagCategoryItem extends ExpandDubVideoConditionPickItem {
  constructor(
    readonly tagCategoryId: string,
    name: string,
    readonly tags: TagCategorySubTagItem[] | null = null,
  ) {
    super(name)
  }

  /** Tags that cannot be read are left out. */
  static fromJson(json: unknown): TagCategoryItem | null {
    const map = asMap(json) ?? {}
    const id = VLMap.value(map, 'tagCategoryId', 'text')
    const name = VLMap.value(map, 'tagCategoryName', 'text')
    if (!VLString.isNotEmpty(id) || !VLString.isNotEmpty(name)) return null
    const tags = VLMap.value(map, 'tags', 'list')
    return new TagCategoryItem(
      id,
      name,
      tags?.flatMap(each => TagCategorySubTagItem.fromJson(each) ?? []),
    )
  }

  toJson() {
    const tags = this.tags ? { tags: this.tags.map(each => each.toJson()) } : {}
    return { tagCategoryId: this.tagCategoryId, tagCategoryName: this.name, ...tags }
  }
}
