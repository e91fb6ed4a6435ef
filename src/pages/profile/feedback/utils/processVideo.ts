import { pickedFolder } from '@/common/tools/pickMedia.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { videoCover, videoDuration } from '@/platform/lookIntoVideo.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FeedbackMediaUtils } from './FeedbackMediaUtils.ts'

export interface FeedbackVideoProcessResult {
  path?: string
  coverPath?: string | null
  durationMs?: number | null
  /** For the pupil. */
  errorMessage?: string
}

const longest = 301_000
const largest = 250 * 1024 * 1024
const coverQuality = 60

async function orNull<T>(what: string, action: Promise<T>): Promise<T | null> {
  try {
    return await action
  } catch (error) {
    VLLog.w('FeedbackMediaUtils', `${what}: ${error}`)
    return null
  }
}

async function keep(name: string, file: Blob): Promise<string> {
  const path = `${pickedFolder}${Date.now()}-${name}`
  await FileStore.write(path, file)
  return path
}

type Progress = (progress: number) => void

/** The video as it is where the web view has no encoder for it. */
async function shrink(video: Blob, onProgress: Progress, signal: AbortSignal): Promise<Blob> {
  const { shrinkVideo } = await import('@/common/tools/shrinkVideo.ts')
  return (await shrinkVideo(video, { signal, onProgress })) ?? video
}

/** What is to be sent in place of the picked video: its path, or why there is none. */
async function choose(
  path: string,
  isPlayable: boolean,
  onProgress: Progress,
  signal: AbortSignal,
): Promise<FeedbackVideoProcessResult> {
  const isMp4 = FeedbackMediaUtils.urlSuffix(path) === 'mp4'
  const failure = { errorMessage: '视频处理失败，请重新选择或更换视频' }
  const picked = await orNull('读取视频文件失败', FileStore.read(path))
  // The album of the host gives videos that are ready to be sent.
  if (!picked) return isMp4 ? { path } : failure
  const smaller = await orNull('视频压缩失败', shrink(picked, onProgress, signal))
  if (signal.aborted) return {}
  const asPicked = isMp4 && picked.size <= largest ? { path } : failure
  if (!smaller) return asPicked
  if (smaller.size > largest) return { errorMessage: '视频压缩后仍超过250MB，请缩短视频时长后重试' }
  if (smaller === picked) return isMp4 || isPlayable ? { path } : failure
  const kept = await orNull('视频保存失败', keep('small.mp4', smaller))
  return kept ? { path: kept } : asPicked
}

/**
 * Makes a picked video ready to be sent: short enough, and as small as this web view can make it. Its progress goes
 * from 0 to 100. What comes after it was cancelled is of no use.
 */
export async function processVideo(
  path: string,
  onProgress: Progress,
  signal: AbortSignal,
): Promise<FeedbackVideoProcessResult> {
  const durationMs = await orNull('读取视频信息失败', videoDuration(path))
  if (durationMs && durationMs > longest) return { errorMessage: '视频时长不能超过5分钟，请重新选择' }
  const chosen = await choose(path, durationMs !== null, onProgress, signal)
  if (!chosen.path || signal.aborted) return chosen
  const cover = await orNull('生成视频封面失败', videoCover(chosen.path, coverQuality))
  const coverPath = cover && (await orNull('生成视频封面失败', keep('cover.jpg', cover)))
  return { path: chosen.path, coverPath, durationMs }
}
