import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { type JsonMap, readMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'

const send = (request: JsonMap) =>
  VLMethodChannelResult.fromCall(VLMethodChannel.shared.channel.invokeMethod('ossFileClear', request))

function readItem({ data, error }: VLMethodChannelResult): VLAliYunOssURLsItem | null {
  if (!error) return VLAliYunOssURLsItem.fromJson(data)
  void FlutterVLBaseMCPlugin.shared.toast(error.message)
  return null
}

/** The files that were uploaded while a pupil practised one item. The host keeps the list. */
export class VLAliYunOssURLsItem {
  constructor(
    readonly itemId: string,
    public ossURLs: string[],
  ) {}

  static fromJson(json: unknown): VLAliYunOssURLsItem | null {
    const { itemId, ossURLs } = readMap(json) ?? {}
    if (typeof itemId !== 'string' || !VLString.isNotEmpty(itemId)) return null
    const urls: unknown[] = Array.isArray(ossURLs) ? ossURLs : []
    return new VLAliYunOssURLsItem(
      itemId,
      urls.filter((url): url is string => typeof url === 'string' && url !== ''),
    )
  }

  toJson(): JsonMap {
    return { itemId: this.itemId, ossURLs: this.ossURLs }
  }

  removingURLs(test: (url: string) => boolean): void {
    this.ossURLs = this.ossURLs.filter(url => !test(url))
  }

  static ossFileClearAdd(itemId: string, ossURLs: readonly string[]): Promise<VLMethodChannelResult> {
    return send({ action: 'add', itemId, ossURLs })
  }

  static async ossFileClearSelect(itemId: string): Promise<VLAliYunOssURLsItem | null> {
    const reply = await send({ action: 'select', itemId })
    VLLog.i('ossFileClear.select', reply.toJson())
    return readItem(reply)
  }

  static async ossFileClearRemove(itemId: string): Promise<VLAliYunOssURLsItem | null> {
    return readItem(await send({ action: 'remove', itemId }))
  }
}
