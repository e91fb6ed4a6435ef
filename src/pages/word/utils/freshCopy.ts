import { WordDetailsModel } from '../model/WordDetailsModel.ts'

/** The same words without the results of an earlier practice. */
export const freshCopy = (words: readonly WordDetailsModel[]): WordDetailsModel[] =>
  WordDetailsModel.fromJsonList(words.map(word => word.toJson())) ?? []
