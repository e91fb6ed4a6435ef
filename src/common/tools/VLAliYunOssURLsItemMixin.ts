import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import { VLAliYunOssURLsItem } from './VLAliYunOssURLsItem.ts'

/** The key of an exercise: its names, what is read in it, and the pupil. */
export function uploadsKey(
  names: readonly (string | null | undefined)[],
  questions: readonly { id: string | null }[],
): string {
  const ids = questions.map(({ id }) => id).filter(VLString.isNotEmpty)
  const parts = [...names, VLString.convertMD5(ids.join(',')), UserData.loggedUserData?.id]
  return parts.filter(VLString.isNotEmpty).join('-')
}

/** For what a pupil practises with many takes: tells which uploaded files the submitted answer does not use. */
export function VLAliYunOssURLsItemMixin<T extends Constructor>(Base: T) {
  abstract class UploadedFiles extends Base {
    /** The key of the practised item; an empty one keeps no list. */
    abstract ossURLsItemItemId(extra?: string | null): string

    /** To be called after each upload. */
    ossURLsItemAdd(urls: readonly string[], extra?: string | null): void {
      const itemId = this.ossURLsItemItemId(extra)
      if (itemId && urls.length > 0) void VLAliYunOssURLsItem.ossFileClearAdd(itemId, urls)
    }

    /** To be called after the answer was accepted, with a test for the files that it uses. */
    async ossURLsItemReport(
      keep: (url: string) => boolean,
      extra?: string | null,
    ): Promise<VLMethodChannelResult | null> {
      const itemId = this.ossURLsItemItemId(extra)
      const item = itemId ? await VLAliYunOssURLsItem.ossFileClearSelect(itemId) : null
      if (!item || item.ossURLs.length === 0) return null
      item.removingURLs(keep)
      // The next answer does not use the files of this one: no later report may find them in the list.
      await VLAliYunOssURLsItem.ossFileClearRemove(itemId)
      if (item.ossURLs.length === 0) return null
      const reply = await report(item.ossURLs)
      if (reply.error) this.ossURLsItemAdd(item.ossURLs, extra)
      return reply
    }
  }
  return UploadedFiles
}

const report = (urls: readonly string[]) =>
  VLMethodChannel.shared.reportEvent('clear-file', 'ossFile-clear', urls.join(','))
