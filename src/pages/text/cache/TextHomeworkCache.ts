import { queryJson, saveJson } from '@/common/cache/jsonCache.ts'
import { TextAnswerCacheModel } from './TextAnswerCacheModel.ts'

/** The scores of a paragraph. Words have others, of which some are whole numbers. */
const decimals = /"((accuracy|integrity|fluency)Score|score(?=":\d+,"accuracyScore"))":\d+(?=[,}])/g

/** The answers to the texts of homework, kept on the phone for each pupil and item. */
export class TextHomeworkCache {
  static queryTextHomeworkAnswerCache(account: string, itemId: string): Promise<TextAnswerCacheModel | null> {
    return queryJson(TextHomeworkCache._answerCacheKey(account, itemId), json =>
      TextAnswerCacheModel.fromJson(json),
    )
  }

  /** Answers whether the host has stored them. No model takes the entry away. */
  static saveTextHomeworkAnswerCache(
    account: string,
    itemId: string,
    model: TextAnswerCacheModel | null,
  ): Promise<boolean> {
    return saveJson(TextHomeworkCache._answerCacheKey(account, itemId), model, decimals)
  }

  private static _answerCacheKey(account: string, itemId: string): string {
    return `text_homework_answer_${account}_${itemId}`
  }
}
