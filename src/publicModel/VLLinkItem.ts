import type { JsonMap } from '@/platform/json.ts'
import { VLPickItem } from '@/plugins/base_kit/base/utils/VLPickItem.ts'

/** Something that a line can join to another one. */
export class VLLinkItem extends VLPickItem {
  constructor(
    readonly id: string | null,
    readonly text: string | null,
    /** A web address. */
    readonly picture: string | null = null,
  ) {
    super()
  }

  toJson(): JsonMap {
    const { id, text, picture } = this
    return { id, text, picture }
  }
}
