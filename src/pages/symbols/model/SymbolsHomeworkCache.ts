import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { SymbolsAnswerCacheModel } from './SymbolsAnswerCacheModel.ts'

const _answerCacheKey = (userId: string, itemId: string) => `symbols_homework_answer_${userId}_${itemId}`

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
}
