import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { downloadFile } from '@/platform/downloadFile.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { HttpFailure } from '@/platform/HttpTransport.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

const tag = '[cacheAudio]'

interface DownloadOptions {
  cancelToken?: AbortController | null
  folder?: string
  /** The total is -1 while the server does not tell it. */
  onReceiveProgress?: (received: number, total: number) => void
}

/** What the host has answered. It is the same for as long as the app runs. */
let folderOfHost: string | null = null

async function cacheRoot(): Promise<string> {
  if (BuildConfig.isIOS) return 'library'
  folderOfHost ??= filledText((await VLMethodChannel.shared.recordCachePath()).data)
  return folderOfHost?.replace(/\/+$/, '') ?? ''
}

/** Downloads media files once, each into the folder of its purpose. */
export class DioDownloadManager {
  static readonly share = new DioDownloadManager()

  async getDestPath(relativePath: string): Promise<string> {
    return (await cacheRoot()) + relativePath
  }

  async cacheAudioExists(url: string, folder: string): Promise<string | null> {
    const path = await this.pathOf(url, folder)
    // Where the store cannot be read there is no file to play either.
    return (await FileStore.exists(path).catch(() => false)) ? path : null
  }

  /** The path of the file, which is downloaded when it is not there yet; null when that fails or is cancelled. */
  async cacheAudio(
    url: string,
    { cancelToken, folder = 'audio', onReceiveProgress }: DownloadOptions = {},
  ): Promise<string | null> {
    const kept = await this.cacheAudioExists(url, folder)
    if (kept) return kept
    const path = await this.pathOf(url, folder)
    try {
      const file = await downloadFile(url, {
        signal: cancelToken?.signal,
        onProgress: (received, total) => onReceiveProgress?.(received, total ?? -1),
      })
      // Written whole or not at all, so that a file that exists is complete.
      await FileStore.writeCopy(path, file)
      VLLog.w(tag, `cacheAudio.response: ${file.size}`)
      return path
    } catch (error) {
      if (!(error instanceof HttpFailure)) throw error
      VLLog.e(tag, `cacheAudio.error: ${error}`)
      return null
    }
  }

  private pathOf(url: string, folder: string): Promise<string> {
    const extension = url.includes('.') ? url.slice(url.lastIndexOf('.') + 1) : ''
    return this.getDestPath(`/${folder}/${VLString.convertMD5(url)}.${extension}`)
  }
}
