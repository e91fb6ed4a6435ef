import { mapsIn, parseJson } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'

/** The ways of practising a word homework, with the scores. */
export const practiceTypesRequest = (itemId: string | null) =>
  new VLDioRequestTask({ path: '/word/findHomeworkAnswerList', bodyMode: 1, data: { itemId } })

export const wordsByIdRequest = (wordIds: string) =>
  new VLDioRequestTask({ path: '/word/findListByIds', bodyMode: 1, data: { wordIds } })

/** The answers that were handed in for one way of practising. */
export const submittedAnswersRequest = (itemId: string | null, type: number) =>
  new VLDioRequestTask({ path: '/word/selectByUIdItemIdType', bodyMode: 1, data: { itemId, type } })

/** Words of a homework with questions to choose an answer to. The ids are what the teacher's choice says in JSON. */
export function homeworkChoicesRequest(type: number, paperQuestionIds: string | null): VLDioRequestTask {
  const wordIds = mapsIn(parseJson(paperQuestionIds ?? '')).map(({ id, materialType, groupId }) => ({
    materialId: id,
    materialType,
    groupId,
  }))
  return new VLDioRequestTask({
    path: '/apiv2/student/homework/wordPhrase/multiTopicWordList',
    data: { type, wordIds },
  })
}

/** The same for the words of a course task. */
export const courseChoicesRequest = (type: number, words: readonly WordDetailsModel[]) =>
  new VLDioRequestTask({
    path: '/apiv2/common/material/multiTopicWordList',
    hostMode: 2,
    data: { type, wordIds: words.map(({ id, materialType }) => ({ materialId: id, materialType })) },
  })
