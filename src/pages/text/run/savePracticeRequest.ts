import type { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { ReadingData } from '../model/ReadingData.ts'

interface PracticeAnswer {
  /** From 0 to 100. */
  score: number
  /** In seconds. */
  wasteTime: number
  /** The document with the answers. */
  infoUrl: string
}

/** Saves one way of practising a text outside homework. */
export function savePracticeRequest(
  text: ReadingData | null,
  { value: readingPracticeType }: TextPracticeType,
  answer: PracticeAnswer,
): VLDioRequestTask {
  const { id: userId = null, clazzId = null } = UserData.loggedUserData ?? {}
  const { id: materialId = null, materialType = null } = text ?? {}
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/saveAnswer',
    data: {
      userId,
      materialTypeId: 'content.material.newReading',
      t: { clazzId, userId, totalScore: 100, readingPracticeType, materialId, materialType, ...answer },
    },
  })
}
