import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { unlessAborted } from '@/common/utils/unlessAborted.ts'
import { lendFile } from '@/platform/serveFiles.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { FeedbackLocalMedia } from '../model/FeedbackLocalMedia.ts'

const attempts = 3
/** By kind: the number under which the object storage knows it, and in ms how long one attempt may take. */
const kinds = { image: { type: 2, patience: 180_000 }, video: { type: 5, patience: 1_800_000 } }

interface UploadOptions {
  signal: AbortSignal
  /** How much of the file has gone, from 0 to 1. */
  onShare: (share: number) => void
}

async function attempt(
  { type: kind, path }: FeedbackLocalMedia,
  { signal, onShare }: UploadOptions,
): Promise<VLMethodChannelResult | null> {
  const { type, patience } = kinds[kind]
  const loan = await lendFile(path, onShare)
  try {
    return await unlessAborted(inTime(AppAliOSSTools.uploadFileToOSS(loan.path, type), patience), signal)
  } finally {
    // A host that still reads comes to an end.
    loan.takeBack()
  }
}

/** The address at which the file now lies; null when it could not be brought there, or is not wanted any more. */
export async function uploadMedia(
  medium: FeedbackLocalMedia,
  options: UploadOptions,
): Promise<string | null> {
  for (let count = 1; count <= attempts && !options.signal.aborted; count++) {
    const result = await attempt(medium, options).catch(error => {
      VLLog.w('FeedbackSubmitPage', String(error))
      return null
    })
    const url = result?.error ? null : filledText(result?.data)
    if (url) return url
    if (options.signal.aborted) return null
    VLLog.w('FeedbackSubmitPage', `上传失败(第${count}次): ${result?.error?.detailMessage ?? '没有响应'}`)
  }
  return null
}
