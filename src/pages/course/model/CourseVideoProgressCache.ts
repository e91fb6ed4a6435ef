import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { asMap, mapsIn } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** How far a lesson was watched. */
export interface CourseVideoProgress {
  lessonId: string
  positionMs: number
  /** Milliseconds since 1970. */
  lastPlayedAtMs: number
  /** It was watched to its end, once. */
  completed: boolean
}

export type ProgressOfLessons = ReadonlyMap<string, CourseVideoProgress>

/** What belongs to one pupil. */
interface Shelf {
  /** In the host's store; null for nobody. */
  key: string | null
  entries: Map<string, CourseVideoProgress>
  /** Until then the host may hold more than is known here, and must not lose it. */
  isRead: boolean
  /** The write that has not begun yet, and takes along whatever comes until then. */
  write: Promise<void> | null
}

function readAll(json: unknown): CourseVideoProgress[] {
  return mapsIn(asMap(json)?.lessons ?? json)
    .map(({ lessonId, positionMs, lastPlayedAtMs, completed }) => ({
      lessonId: String(lessonId ?? '').trim(),
      positionMs: StringUtils.readInt(positionMs),
      lastPlayedAtMs: StringUtils.readInt(lastPlayedAtMs),
      completed: completed === true,
    }))
    .filter(({ lessonId }) => lessonId !== '')
}

async function read(shelf: Shelf) {
  const stored = shelf.key ? await queryJson(shelf.key, readAll) : null
  for (const old of stored ?? []) {
    const known = shelf.entries.get(old.lessonId)
    const later = known && known.lastPlayedAtMs > old.lastPlayedAtMs ? known : old
    const completed = old.completed || known?.completed === true
    shelf.entries.set(old.lessonId, { ...later, completed })
  }
  shelf.isRead = true
}

/** How far the logged-in pupil has watched the lessons of a course. */
export class CourseVideoProgressCache {
  private shelf: Shelf = { key: null, entries: new Map(), isRead: false, write: null }

  constructor(readonly courseId: string) {}

  /** By the ids of the lessons. */
  get progresses(): ProgressOfLessons {
    return this.shelf.entries
  }

  get isLoaded(): boolean {
    return this.shelf.isRead
  }

  /** Takes over what is stored, also by a write that is still on its way. Never fails. */
  async load(): Promise<ProgressOfLessons> {
    const userId = UserData.loggedUserData?.id.trim()
    const courseId = this.courseId.trim()
    const key = userId && courseId ? `CourseVideoProgress_v1_${userId}_${courseId}` : null
    if (key !== this.shelf.key) this.shelf = { key, entries: new Map(), isRead: false, write: null }
    const { shelf } = this
    if (key) await runInTurn(key, () => read(shelf)).catch(() => {})
    return this.progresses
  }

  /** Keeps it here; `flush` stores it. */
  update(progress: CourseVideoProgress): void {
    this.shelf.entries.set(progress.lessonId, progress)
  }

  /** Ends when everything until now is stored for the pupil for whom it was loaded. Never fails. */
  async flush(): Promise<void> {
    const { shelf } = this
    const { key, entries } = shelf
    if (!key || entries.size === 0) return
    shelf.write ??= runInTurn(key, async () => {
      shelf.write = null
      if (!shelf.isRead) await read(shelf)
      await saveJson(key, { version: 1, lessons: [...entries.values()] })
    }).catch(() => {})
    await shelf.write
  }
}
