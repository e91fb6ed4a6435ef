import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { isJustHandedIn } from '@/common/run/receipts.ts'
import { asMap } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { SymbolsAnswerCacheModel } from './SymbolsAnswerCacheModel.ts'

const _answerCacheKey = (userId: string, itemId: string) => `symbols_homework_answer_${userId}_${itemId}`
const _lastReadKey = (userId: string) => `symbols_homework_answer_last_${userId}`

/** Keeps what the pupil has read of a symbol, by the homework item or else by the symbol. */
export class SymbolsHomeworkCache {
  static queryHomeworkAnswerCache(userId: string, itemId: string): Promise<SymbolsAnswerCacheModel | null> {
    return queryJson(_answerCacheKey(userId, itemId), json => SymbolsAnswerCacheModel.fromJson(json))
  }

  /** Answers whether the host has stored it. No model takes the entry away. */
  static saveHomeworkAnswerCache(
    userId: string,
    itemId: string,
    model: SymbolsAnswerCacheModel | null,
  ): Promise<boolean> {
    return saveJson(_answerCacheKey(userId, itemId), model)
  }

  /** What was handed in last, as the server will give it. The app may end before that can. */
  static async queryLastRead(userId: string, place: string): Promise<string | null> {
    const infos = await queryJson(_lastReadKey(userId), asMap)
    return filledText(infos?.[place])
  }

  /** Those of other places go once the server's word counts. */
  static async saveLastRead(userId: string, place: string, info: string): Promise<void> {
    const infos = await queryJson(_lastReadKey(userId), asMap).catch(() => null)
    const others = Object.entries(infos ?? {}).filter(([each]) => isJustHandedIn(each))
    await saveJson(_lastReadKey(userId), { ...Object.fromEntries(others), [place]: info })
  }
}
