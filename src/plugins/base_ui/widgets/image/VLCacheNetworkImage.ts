import { downloadFile } from '@/platform/downloadFile.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { CacheFileImage } from './CacheFileImage.ts'

/** The address under which the browser shows the picture. Rejects when the bytes are no picture. */
async function decode(bytes: Blob): Promise<string> {
  const address = URL.createObjectURL(bytes)
  const picture = new Image()
  picture.src = address
  try {
    await picture.decode()
    return address
  } catch (error) {
    URL.revokeObjectURL(address)
    throw error
  }
}

const logFailure = (error: unknown) => VLLog.w('VLCacheNetworkImage', String(error))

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
    const bytes = await downloadFile(this.url)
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
