import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** What pupils send in to an event: dubs of video clips, or readings of texts. */
export class ActivityMaterialType extends WireEnum<string> {
  static readonly video = new ActivityMaterialType('VIDEO', '配音')
  static readonly reading = new ActivityMaterialType('READING', '朗读')
}
