import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { pickMedia } from '@/common/tools/pickMedia.ts'
import { readMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLError } from '@/plugins/base_kit/VLError.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'

const attachments = new Set(['log', 'zip', 'txt'])
const videos = new Set(['mp4', 'mov', 'm4v', '3gp', 'avi', 'mkv', 'webm'])
const snapshot = 'x-oss-process=video/snapshot,t_1000,f_jpg,w_300,h_0,m_fast,ar_auto'
const supportPatience = 2000
const logPatience = 180_000

export type FeedbackMediaType = 'image' | 'video'

/** A picture or a video of a feedback, or of the answer. */
export class FeedbackRemoteMedia {
  constructor(
    readonly type: FeedbackMediaType,
    readonly url: string,
  ) {}

  get videoCoverUrl(): string {
    return FeedbackMediaUtils.videoSnapshotUrl(this.url)
  }
}

/** What the pages for feedback share. */
export class FeedbackMediaUtils {
  /** Tells customer service from which phone the pupil writes. */
  static get deviceId(): string {
    return String(VLAppContext.shared.requestPublicHeaders?.udid ?? '')
  }

  /** Whether the host can add its log. */
  static async isLogUploadSupported(): Promise<boolean> {
    const { data, error } = await VLMethodChannel.shared.nativeAnswer('feedback.supportLogUpload', {
      within: supportPatience,
    })
    return !error && data === true
  }

  /** The data is the address of the host's log. */
  static async uploadLogFile(): Promise<VLMethodChannelResult> {
    const result = await VLMethodChannel.shared.nativeAnswer('feedback.uploadLog', { within: logPatience })
    if (result.error?.code === VLError.noAnswer) {
      return new VLMethodChannelResult({ error: new VLError(100007, '上传日志文件超时') })
    }
    if (result.error) return result
    const map = readMap(result.data)
    const url = filledText(map ? map.url : result.data)
    if (url) return new VLMethodChannelResult({ data: url })
    return new VLMethodChannelResult({ error: new VLError(100006, '日志文件地址为空') })
  }

  /** Logs and other attachments are no media. */
  static parseMediaUrls(text: string | null): FeedbackRemoteMedia[] {
    const urls = (text ?? '')
      .split('|')
      .map(url => url.trim())
      .filter(Boolean)
    return urls.flatMap(url => {
      const suffix = FeedbackMediaUtils.urlSuffix(url)
      if (attachments.has(suffix)) return []
      return [new FeedbackRemoteMedia(videos.has(suffix) ? 'video' : 'image', url)]
    })
  }

  /** "mp4" for a file of the name "B.MP4"; empty for one without. */
  static urlSuffix(url: string): string {
    const name = url.split(/[?#]/)[0]?.split('/').at(-1) ?? ''
    return name.includes('.') ? (name.split('.').at(-1)?.toLowerCase() ?? '') : ''
  }

  /** The address at which the object storage gives a picture of a video. */
  static videoSnapshotUrl(url: string): string {
    return `${url}${url.includes('?') ? '&' : '?'}${snapshot}`
  }

  /** "01:05", and nothing for what is not known. */
  static formatDuration(milliseconds: number | null): string {
    if (!milliseconds || milliseconds <= 0) return ''
    const seconds = Math.round(milliseconds / 1000)
    return VLString.timeStringBySeconds(seconds)
  }

  /** The paths of the pictures, none when the pupil picks none. */
  static pickImages(): Promise<string[]> {
    return pickMedia({ type: 'image', multiple: true, maxWidth: 1920, maxHeight: 1920, quality: 80 })
  }

  static async pickVideo(): Promise<string | null> {
    const [path] = await pickMedia({ type: 'video', maxSeconds: 300 })
    return path ?? null
  }
}
