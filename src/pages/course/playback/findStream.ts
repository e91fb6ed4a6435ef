import { untilAborted } from '@/common/utils/untilAborted.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import { CourseVodPlayInfoException } from '../model/CourseVodPlayInfoException.ts'
import type { CourseLessonSource } from './CourseLessonSource.ts'
import { CourseVideoControllerAdapter, type StreamStart } from './CourseVideoControllerAdapter.ts'

export interface StreamWish extends StreamStart {
  lesson: CourseCatalogModel
  /** The first stream to try. */
  from?: number
  /** Whether the streams before that one are tried after the others. */
  triesAll?: boolean
}

/** A stream that is ready to play, and its place among those of the lesson. */
export interface Stream {
  adapter: CourseVideoControllerAdapter
  index: number
}

type Retire = (adapter: CourseVideoControllerAdapter) => unknown

/**
 * The best stream of a lesson that loads, at the position and the speed. Rejects when there is none, and at once when
 * the signal comes. Players that are of no use are retired.
 */
export async function findStream(
  source: CourseLessonSource,
  wish: StreamWish,
  signal: AbortSignal,
  retire: Retire,
): Promise<Stream> {
  const find = async (resources: Promise<VLPlayVideoItem[]>) =>
    firstToLoad(await untilAborted(resources, signal), wish, signal, retire)
  const { lesson } = wish
  let found = await find(source.resourcesFor(lesson)).catch(() => null)
  if (!found) {
    signal.throwIfAborted()
    // Known addresses may have run out.
    found = await find(source.resourcesFor(lesson, { forceRefresh: true }))
  }
  if (!found) throw new CourseVodPlayInfoException('当前课时暂无可用播放资源')
  return found
}

async function firstToLoad(
  resources: readonly VLPlayVideoItem[],
  { from = 0, triesAll = false, ...start }: StreamWish,
  signal: AbortSignal,
  retire: Retire,
): Promise<Stream | null> {
  const all = [...resources.entries()]
  for (const [index, resource] of [...all.slice(from), ...(triesAll ? all.slice(0, from) : [])]) {
    const adapter = new CourseVideoControllerAdapter(resource)
    const isReady = await untilAborted(adapter.initialize(start), signal).catch(() => false)
    if (isReady) return { adapter, index }
    retire(adapter)
    signal.throwIfAborted()
  }
  return null
}
