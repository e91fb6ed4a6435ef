import { asMap, parseJson } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { SymbolsAnswerInfoModel } from './model/SymbolsAnswerInfoModel.ts'
import { SymbolsHomeworkAnswerInfoModel } from './model/SymbolsHomeworkAnswerInfoModel.ts'
import type { SymbolsWordReadingAnswerCache } from './model/SymbolsWordReadingAnswerCache.ts'

type Answers = SymbolsWordReadingAnswerCache[]

const ofHomework = (info: unknown): Answers =>
  (SymbolsHomeworkAnswerInfoModel.fromJson(info).alphabetList ?? []).flatMap(({ wordList }) => wordList ?? [])

const ofPractice = (info: unknown): Answers =>
  (SymbolsAnswerInfoModel.fromJsonList(info) ?? []).flatMap(({ wordList }) => wordList ?? [])

/** What the pupil has handed in of a symbol, in homework or in free practice. None when it cannot be read. */
export function symbolAnswers(info: string): Answers {
  const document = parseJson(info)
  try {
    return asMap(document) ? ofHomework(document) : ofPractice(document)
  } catch (error) {
    VLLog.w('SymbolsPage', String(error))
    return []
  }
}
