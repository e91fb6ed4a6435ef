import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { loadCode } from './loadCode.ts'

const folder = 'dub'

/** The local paths, or null when the download failed or the pupil gave it up. */
export type DownloadCallback = (paths: string[] | null, cancelled: boolean) => void

/** The videos of dubbing exercises, which must be on the phone before one starts. */
export class ResourceUtils {
  static async getFilePathOnUrl(url: string | null | undefined): Promise<string | null> {
    return VLString.isNotEmpty(url) ? DioDownloadManager.share.cacheAudioExists(url, folder) : null
  }

  /** Hands over the file of the address. One that is not there yet is downloaded on a screen of its own. */
  static async getUrl(
    context: BuildContext,
    url: string | null | undefined,
    callback: DownloadCallback,
  ): Promise<void> {
    if (!VLString.isNotEmpty(url)) return callback(null, false)
    const path = await ResourceUtils.getFilePathOnUrl(url)
    if (path) return callback([path], false)
    // biome-ignore lint/style/noRestrictedImports: a screen that is opened loads by itself.
    const loaded = await loadCode(() => import('@/pages/public/DownloadPage.tsx'))
    if (!loaded) return callback(null, false)
    // The pupil may have left the screen that asked.
    if (context.route?.isActive === false) return
    void new loaded.DownloadPage({ urls: [url], folder, onFinished: callback }).beingPush(context)
  }
}
