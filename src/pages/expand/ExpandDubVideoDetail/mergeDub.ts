import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { slowLine } from '@/common/tools/uploadRecording.ts'
import { inTime } from '@/common/utils/inTime.ts'
import type {
  ExpandDubVideoMaterialModel,
  ExpandDubVideoMaterialSentenceModel as Sentence,
} from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { toJsonText } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLLog, VLLogType } from '@/plugins/base_kit/VLLog.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { uploadTake } from '../uploadTake.ts'

/** The address of the dub, or how to tell the pupil why there is none. */
export type Merged = { url: string } | { toast: string } | { dialog: string; sentence?: Sentence }

/** Milliseconds after which the host is taken to have failed, so that nobody is held for ever. A long dub has longer. */
const patience = { download: 600_000, mix: 60_000, upload: 600_000 }

interface Part {
  path: string
  /** Its place in the film, in seconds. */
  sectionBeginTime: number
  sectionEndTime: number
}

/** The path of the file on the phone, to which it is downloaded where it must. */
export async function download(url: string | null): Promise<string | null> {
  if (!VLString.isNotEmpty(url)) return null
  return inTime(
    DioDownloadManager.share.cacheAudio(url).catch(() => null),
    patience.download,
  )
}

/** The phone has what was just recorded. A take of an earlier visit may have been cleared away since. */
async function fileOf({ id, oralEvaluateTask }: Sentence): Promise<string | null> {
  const { status, lastEvaluatedItem: take } = oralEvaluateTask?.statusData ?? {}
  if (!take) return null
  const path = filledText(await take.recordFilePath)
  if (status === 'EvaluateSuccess' && path) return path
  const found = (await download(take.audioUrl)) ?? path ?? (await download(take.ossInfoUrl))
  if (!found)
    VLLog.printLogWithTag(`片段: ${id} 录音文件[${path}]不存在，且无法下载在线文件`, VLLogType.error)
  return found
}

/** A sentence without a take has to be recorded again, which the pupil may be doing by now. */
async function partOf(sentence: Sentence): Promise<Part | null> {
  const { sectionBeginTime, sectionEndTime, oralEvaluateTask: task } = sentence
  const before = task?.statusData
  const path = await fileOf(sentence)
  if (path) return { path, sectionBeginTime, sectionEndTime }
  if (before?.lastEvaluatedItem && task?.statusData === before) {
    task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Ready'))
  }
  return null
}

const tell = (reply: VLMethodChannelResult | null, otherwise: string): Merged => ({
  dialog: reply?.error?.detailMessage ?? otherwise,
})

/**
 * Puts the takes of all sentences onto the background track of the film, and the dub into the storage. The track may be
 * on its way already.
 */
export async function mergeDub(
  { sentences, backgroundAudioUrl }: ExpandDubVideoMaterialModel,
  bucket: BucketPathModel,
  track: Promise<string | null> | null = null,
): Promise<Merged> {
  const all = sentences ?? []
  for (const sentence of all) {
    const problem = await uploadTake(sentence, bucket)
    if (problem) return { dialog: problem, sentence }
  }
  const background = (await track) ?? (await download(backgroundAudioUrl))
  if (!background) return { toast: '背景音频缺失，无法继续拼接音频' }
  const parts = (await Promise.all(all.map(partOf))).filter(part => part !== null)
  if (parts.length < all.length) {
    const details = toJsonText({ clips: all, partAudioPaths: parts })
    VLLog.printLogWithTag(`录音音频片段数量少于分句数量\n${details}`, VLLogType.error)
    return { toast: '录音音频片段与分句数量不符，请尝试重新录音' }
  }

  const mixed = await inTime(VLMethodChannel.shared.audiosMergeAndStitching(background, parts), patience.mix)
  const path = mixed?.error ? null : filledText(mixed?.data)
  if (!path) return tell(mixed, '合并音频失败，请重试')
  const limit = Math.max(patience.upload, ...all.map(each => slowLine * each.sectionEndTimeDuration))
  const stored = await inTime(AppAliOSSTools.uploadFileWithBucket(bucket, path, 'wav'), limit)
  const url = stored?.error ? null : filledText(stored?.data)
  return url?.toLowerCase().includes('http') ? { url } : tell(stored, '提交失败')
}
