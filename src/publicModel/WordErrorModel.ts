import { queryJson } from '@/common/cache/jsonCache.ts'
import { StringCache } from '@/common/cache/StringCache.ts'
import { postStatistics } from '@/common/utils/postStatistics.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { forgiving, jsonRecord, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FalliblePoints, QualifiedPoints } from './FalliblePoints.ts'
import { UserData } from './UserData.ts'
import { WordErrorData } from './WordErrorData.ts'

type Id = string | null
type Texts = readonly string[] | null | undefined

interface SaveOptions {
  /** The phonetic symbols that were wrong. */
  soundmarks?: Texts
  qualifiedSoundmarks?: Texts
  appCourseId?: Id
}

const tag = '错误单词数据'

const union = (...lists: readonly (readonly string[])[]) => [...new Set(lists.flat())]

const without = (texts: readonly string[], others: readonly string[]) =>
  texts.filter(each => !others.includes(each))

const wordsOf = (texts: Texts) => (texts ?? []).filter(each => !VLString.filterPhonetic(each))

function addFallible(data: WordErrorData, words: readonly string[], symbols: readonly string[]) {
  if (words.length + symbols.length === 0) return
  data.falliblePoints ??= new FalliblePoints()
  const points = data.falliblePoints
  points.words = union(points.words, words)
  points.soundmarks = union(points.soundmarks, symbols)
}

interface Batch {
  fallible: readonly string[]
  qualified: readonly string[]
}

/** What this batch got wrong is no longer well read. */
function addQualified(data: WordErrorData, words: Batch, symbols: Batch) {
  if (words.qualified.length + symbols.qualified.length === 0) return
  data.qualifiedPoints ??= new QualifiedPoints()
  const points = data.qualifiedPoints
  if (words.qualified.length > 0) {
    const merged = union(points.words, words.qualified)
    const { processList } = VLString
    points.words =
      words.fallible.length > 0
        ? union(without(processList(merged), processList([...words.fallible])))
        : merged
  }
  if (symbols.qualified.length > 0) {
    points.soundmarks = without(union(points.soundmarks, symbols.qualified), symbols.fallible)
  }
}

/**
 * Gathers what a pupil read badly and well in a homework item until the statistics have taken it. All that
 * happens to the record of one item happens in turn.
 */
export class WordErrorModel extends jsonRecord(
  forgiving({
    userId: text,
    itemId: text,
    data: record(WordErrorData),
    topic: { ...text, initial: () => 'USER_FALLIBLE_POINT' },
  }),
) {
  static getKey(userId: Id, itemId: Id): string {
    return `WordErrorCache_${userId}_${itemId}`
  }

  /** The stored record, or a new one when there is none that can be read. Fails when the host does. */
  static async getCache(userId: Id, itemId: Id): Promise<WordErrorModel> {
    const ask = () => queryJson(WordErrorModel.getKey(userId, itemId), json => WordErrorModel.fromJson(json))
    return (await ask().catch(ask)) ?? Object.assign(new WordErrorModel(), { userId, itemId })
  }

  static deleteCache(userId: Id, itemId: Id): void {
    void new StringCache(WordErrorModel.getKey(userId, itemId)).deleteCache()
  }

  /** Adds one batch to the record. A failure is logged only: the answers themselves are already safe. */
  static saveCache(
    userId: Id,
    itemId: Id,
    source: number | null,
    partUpdate: boolean | null,
    qualifiedWords: Texts,
    fallibleWords: Texts,
    { soundmarks, qualifiedSoundmarks, appCourseId = null }: SaveOptions = {},
  ): Promise<void> {
    const key = WordErrorModel.getKey(userId, itemId)
    return runInTurn(key, async () => {
      const model = await WordErrorModel.getCache(userId, itemId)
      model.data ??= new WordErrorData()
      const course = appCourseId === null ? {} : { appCourseId, appCourseTaskItemId: itemId }
      const clazzId = UserData.loggedUserData?.clazzId ?? null
      Object.assign(model.data, { itemId, clazzId, studentId: userId, source, partUpdate, ...course })
      const words = { fallible: wordsOf(fallibleWords), qualified: wordsOf(qualifiedWords) }
      const symbols = { fallible: soundmarks ?? [], qualified: qualifiedSoundmarks ?? [] }
      addFallible(model.data, words.fallible, symbols.fallible)
      addQualified(model.data, words, symbols)
      const json = JSON.stringify(model.toJson())
      VLLog.i(tag, json)
      await new StringCache(key, json).updateCache()
    }).catch(error => VLLog.e(tag, String(error)))
  }

  /**
   * Sends the record and forgets it once it was taken. True also when there was nothing to send, or when the host
   * fails to tell: then it waits for the next time, and keeps nobody from handing in.
   */
  static dataCollect(userId: string, itemId: Id): Promise<boolean> {
    return runInTurn(WordErrorModel.getKey(userId, itemId), async () => {
      const model = await WordErrorModel.getCache(userId, itemId).catch(error => VLLog.e(tag, String(error)))
      const { data, topic } = model ?? {}
      if (!data?.falliblePoints && !data?.qualifiedPoints) return true
      const isTaken = await postStatistics({ userId, falliblePointData: data.toJson(), topic })
      if (isTaken) WordErrorModel.deleteCache(userId, itemId)
      return isTaken
    })
  }
}
