import type { Call } from '../Backend.ts'
import { finish, isEnough, itemOf } from '../homework.ts'
import { saveAnswer, savedAnswers } from '../savedAnswers.ts'

const practiceType = 30

/** What comes after listening: questions, which the phone's host runs, and sentences to read aloud. */
export const practicesOf = (itemId: unknown) => [
  { materialId: 'listening-questions', materialCategory: 1, materialName: '听后选择' },
  {
    materialId: 'written-questions',
    materialCategory: 2,
    materialName: '词汇与语法小练习：根据听到的内容补全句子',
  },
  { materialId: itemOf(itemId)?.materialId, materialCategory: 3, materialName: '跟读三句话' },
]

/** Names the practice that was answered; undefined for answers to anything else. */
export const listeningPracticeOf = ({ materialCategory, materialId }: Record<string, unknown>) =>
  materialCategory === undefined ? undefined : `${materialCategory} ${materialId}`

/** Questions that the host has run. Answers whether it was such. */
export function finishPractice(
  phone: unknown,
  pupilId: unknown,
  item: Record<string, unknown>,
  score: number,
): boolean {
  if (item.flag !== practiceType) return false
  const name = `homework ${item.id} ${listeningPracticeOf(item)}`
  saveAnswer(phone, pupilId, name, { score, totalScore: 100 })
  return true
}

/** The practices that have a score. With the last of them the item is finished. Null for other items. */
export function practiceScores({ headers, pupil }: Call, itemId: unknown) {
  if (itemOf(itemId)?.flag !== practiceType) return null
  const saved = savedAnswers(headers.udid, pupil?.id)
  const practices = practicesOf(itemId)
  const scores = practices.flatMap(practice => {
    const answer = saved[`homework ${itemId} ${listeningPracticeOf(practice)}`]
    const { score, totalScore } = { ...answer, ...Object(answer?.t) }
    const { materialId, materialCategory } = practice
    return answer ? [{ materialId, materialCategory, score, totalScore }] : []
  })
  if (scores.length === practices.length && scores.every(({ score }) => isEnough(itemId, Number(score)))) {
    const sum = scores.reduce((total, { score }) => total + Number(score), 0)
    finish(headers.udid, pupil?.id, itemId, Math.round(sum / scores.length))
  }
  return scores
}
