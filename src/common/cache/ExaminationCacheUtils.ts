import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { type JsonReader, queryJson, saveJson } from './jsonCache.ts'
import { StringCache } from './StringCache.ts'

/** A key that holds one of these belongs to the answers and lists of some practice. */
const answerMarks = [
  'word_list_',
  'word_answer_',
  'PhoneticAnswerCache_',
  'PhoneticPracticeCache_',
  'PhoneticPracticeFinishRateCache_',
  'text_homework_details_',
  'text_homework_answer_',
  '_Phonetic-Practice-',
  'symbols_homework_answer_',
  'ExpandDubVideoMaterialModel_answerCache',
  'sent_answers_',
  'TheText_Reading_',
]

interface ListOptions {
  /** Each way of practising has a list of its own. */
  practiceType?: string | number | null
}

const answerKey = (account: string, itemId: string) => `word_answer_${account}_${itemId}`

const listKey = (userId: string, itemId: string, { practiceType }: ListOptions) =>
  `word_list_${userId}_${itemId}${practiceType == null ? '' : `_${practiceType}`}`

async function deleteAnswers(): Promise<boolean> {
  const { data, error } = await FlutterVLBaseMCPlugin.shared.request('allKey')
  if (error || !Array.isArray(data)) return false
  const keys = data.filter(key => typeof key === 'string' && answerMarks.some(mark => key.includes(mark)))
  const deleted = await Promise.all(keys.map(key => new StringCache(key).deleteCache()))
  return deleted.every(Boolean)
}

/** All of them come from the network, which has them again. */
const deleteFiles = () =>
  FileStore.clear().then(
    () => true,
    () => false,
  )

/** Answers and word lists of word homework. The records' own `fromJson` is handed in, since features own them. */
export class ExaminationCacheUtils {
  static saveWordHomeworkAnswerCache(
    account: string,
    itemId: string,
    answers: object | null,
  ): Promise<boolean> {
    return saveJson(answerKey(account, itemId), answers)
  }

  static queryWordHomeworkAnswerCache<T>(
    account: string,
    itemId: string,
    read: JsonReader<T>,
  ): Promise<T | null> {
    return queryJson(answerKey(account, itemId), read)
  }

  static saveWordListCache(
    userId: string,
    itemId: string,
    words: readonly object[] | null,
    options: ListOptions = {},
  ): Promise<boolean> {
    return saveJson(listKey(userId, itemId, options), words)
  }

  static queryWordListCache<T>(
    userId: string,
    itemId: string,
    read: JsonReader<T[]>,
    options: ListOptions = {},
  ): Promise<T[] | null> {
    return queryJson(listKey(userId, itemId, options), read)
  }

  /**
   * Clears the cached answers of all pupils, the pictures, sounds and films that the module keeps, and the host's own
   * caches. Never fails; answers whether it worked.
   */
  static async deleteAllCache(): Promise<boolean> {
    const deleteOfHost = async () => !(await VLMethodChannel.shared.deleteAllCache()).error
    const deleted = await Promise.all([deleteAnswers(), deleteFiles(), deleteOfHost()])
    return deleted.every(Boolean)
  }
}
