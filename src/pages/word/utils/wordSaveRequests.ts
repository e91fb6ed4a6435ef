import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordAnswerData } from '../model/cache/WordAnswerData.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import type { WordQuizPage } from '../quiz/WordQuizPage.ts'

type HomeworkRun = Pick<WordQuizPage, 'itemId' | 'homeworkType' | 'courseTask'>

interface HomeworkAnswers {
  type: WordExamType
  /** From 0 to 100, for all words together. */
  score: number
  /** In seconds. */
  wasteTime: number
  /** Of a course task, when it is not the task's own. */
  flag?: number | null
}

/** The answers as a JSON text, and the address under which the same text is kept. */
export interface WordDocument {
  info: string
  infoURL?: string
}

/** Hands in one way of practising the words of a word homework. */
export function wordHomeworkRequest(
  { itemId }: Pick<HomeworkRun, 'itemId'>,
  { type, score, wasteTime }: HomeworkAnswers,
  document: WordDocument,
): VLDioRequestTask {
  const clazzId = UserData.loggedUserData?.clazzId ?? null
  return new VLDioRequestTask({
    path: '/word/saveHomeworkAnswerByType',
    bodyMode: 1,
    data: { clazzId, type: type.value, itemId, ...document, score, wasteTime },
  })
}

/** Hands in one way of practising the words of any other homework, or of a course task. */
export function wordGroupRequest(
  { itemId, homeworkType, courseTask }: HomeworkRun,
  { type, score, wasteTime, flag = courseTask?.flag }: HomeworkAnswers,
  document: { info: string } | { infoUrl: string },
): VLDioRequestTask {
  return saveHomeworkRequest({ itemId, courseTask }, courseTask ? (flag ?? null) : homeworkType.value, {
    score,
    wasteTime,
    wordPracticeType: type.value,
    ...document,
  })
}

function practiceRequest(type: WordExamType, answers: JsonMap, sceneType: string | null): VLDioRequestTask {
  const studentId = UserData.loggedUserData?.id ?? ''
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/saveAnswer',
    data: {
      materialTypeId: 'content.group.wordPaperGroup',
      userId: studentId,
      t: { studentId, type: type.value, infoVersion: '1.0.0', ...answers, sceneType },
    },
  })
}

/** Saves what was answered in a practice outside homework. */
export const wordPracticeRequest = (
  { sceneTypeEnum }: Pick<WordQuizPage, 'sceneTypeEnum'>,
  type: WordExamType,
  answers: readonly WordAnswerData[],
): VLDioRequestTask =>
  practiceRequest(
    type,
    { wordAnswerList: answers.map(answer => answer.toJson()) },
    sceneTypeEnum?.stringValue ?? null,
  )

const checkedWord = ({ id, isPhrase }: WordDetailsModel) => ({ id, dataType: isPhrase ? '1' : '0' })

/** Saves which words the pupil knows and which not. */
export const quickPassRequest = (
  familiar: readonly WordDetailsModel[],
  notFamiliar: readonly WordDetailsModel[],
): VLDioRequestTask =>
  practiceRequest(
    WordExamType.wordSelfCheck,
    { familiar: familiar.map(checkedWord), notFamiliar: notFamiliar.map(checkedWord) },
    SceneTypeEnum.wordPractice.stringValue,
  )
