import { FileStore } from '@/platform/FileStore.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** The files of downloaded pictures: one for each address, kept for good. */
export class CacheFileImage {
  static getCachePath(): string {
    return 'documents/imageCache/'
  }

  static getUrlMd5(url: string): string {
    return VLString.convertMD5(url)
  }

  static getCacheFilePath(url: string): string {
    return CacheFileImage.getCachePath() + CacheFileImage.getUrlMd5(url)
  }

  /** The file at that path, or the one kept for that address. */
  static async getFileBytes(text: string): Promise<Blob | null> {
    return (await FileStore.read(text)) ?? (await FileStore.read(CacheFileImage.getCacheFilePath(text)))
  }

  static async saveBytesToFile(url: string, bytes: Blob): Promise<void> {
    const path = CacheFileImage.getCacheFilePath(url)
    await FileStore.write(path, bytes)
    VLLog.i('CacheFileImage', `缓存图片=> url:${url} filePath:${path}`)
  }

  static async deleteFile(url: string): Promise<void> {
    await FileStore.delete(CacheFileImage.getCacheFilePath(url))
  }
}
