import { VLPickItem } from '@/plugins/base_kit/base/utils/VLPickItem.ts'

/** An option of the filters of the dubbing catalogue. */
export abstract class ExpandDubVideoConditionPickItem extends VLPickItem {
  constructor(readonly name: string) {
    super()
  }
}
