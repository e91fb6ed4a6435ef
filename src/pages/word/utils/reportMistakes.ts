import { UserData } from '@/publicModel/UserData.ts'
import type { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import type { WordQuizPage } from '../quiz/WordQuizPage.ts'
import { WordFallibleReportUtil } from './WordFallibleReportUtil.ts'

/** After a course task was handed in. Nobody waits for it. */
export function reportMistakes(
  { courseTask, words }: Pick<WordQuizPage, 'courseTask' | 'words'>,
  answers: ReadonlyMap<string, WordChoiceAnswerCache>,
): void {
  const studentId = UserData.loggedUserData?.id ?? ''
  if (courseTask) void WordFallibleReportUtil.reportFallibleWords(answers, courseTask, studentId, words)
}
