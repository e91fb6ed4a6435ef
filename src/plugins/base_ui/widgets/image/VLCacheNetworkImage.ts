import { downloadFile } from '@/platform/downloadFile.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { CacheFileImage } from './CacheFileImage.ts'

/** Each takes four bytes of the phone's memory, however small the file is. */
const mostPixels = 50_000_000
const mostBytes = 20_000_000

/** The address under which the browser shows the picture. Rejects when the bytes are none, or one that is too large. */
async function decode(bytes: Blob): Promise<string> {
  const address = URL.createObjectURL(bytes)
  const picture = new Image()
  try {
    await new Promise((resolve, reject) => {
      picture.onload = resolve
      picture.onerror = () => reject(new Error('The file is no picture'))
      picture.src = address
    })
    // Now its size is known, and no pixel in memory yet.
    const { naturalWidth: width, naturalHeight: height } = picture
    if (width * height > mostPixels) throw new Error(`Too large a picture: ${width} × ${height}`)
    await picture.decode()
    return address
  } catch (error) {
    URL.revokeObjectURL(address)
    throw error
  }
}

const logFailure = (error: unknown) => VLLog.w('VLCacheNetworkImage', String(error))

async function download(url: string): Promise<Blob> {
  const tooLarge = new AbortController()
  return downloadFile(url, {
    signal: tooLarge.signal,
    onProgress: (received, total) => {
      if (Math.max(received, total ?? 0) > mostBytes) tooLarge.abort()
    },
  })
}

/** A remote picture that is downloaded once and shown from its file ever after. */
export class VLCacheNetworkImage {
  constructor(
    readonly url: string,
    readonly scale = 1,
  ) {}

  /** Answers an object URL, which whoever asked for it has to revoke. */
  async load(): Promise<string> {
    const kept = await this.readFile()
    if (kept) return kept
    const bytes = await download(this.url)
    const picture = await decode(bytes)
    // Shown at once, and also where the file cannot be written, as on a full phone.
    void CacheFileImage.saveBytesToFile(this.url, bytes).catch(logFailure)
    return picture
  }

  toString(): string {
    return `VLCacheNetworkImage("${this.url}", scale: ${this.scale.toFixed(1)})`
  }

  /** Null when there is no file, or a damaged one, which it deletes. */
  private async readFile(): Promise<string | null> {
    const bytes = await CacheFileImage.getFileBytes(this.url).catch(logFailure)
    if (!bytes) return null
    return decode(bytes).catch(async () => {
      await CacheFileImage.deleteFile(this.url).catch(logFailure)
      return null
    })
  }
}
