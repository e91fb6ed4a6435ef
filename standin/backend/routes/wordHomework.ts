import type { Backend, Call } from '../Backend.ts'
import { finish, isEnough, itemOf, sendBack } from '../homework.ts'
import { practiceScores } from '../listening/practices.ts'
import { savedAnswers } from '../savedAnswers.ts'
import { waysOfText } from '../texts/texts.ts'
import { wordEntry } from '../words/entry.ts'
import { words } from '../words/words.ts'

const names: Record<number, string> = {
  1: '朗读单词',
  2: '看词选义',
  3: '看义选词',
  4: '听音拼写',
  5: '识读音标',
  6: '听词选义',
  17: '听音拼词',
  18: '听音拼音',
  19: '看词拼音',
  20: '看音拼词',
}

const all = [1, 5, 2, 3, 6, 4]
const ofCourse = [1, 2, 6, 17, 18, 19, 20]
/** Homework that asks for less than all. */
const short: Record<string, number[]> = { 'short-words': [2, 3] }

/** What the pupil has sent for one way of practising an item. */
function answerTo({ headers, pupil }: Call, kind: string, itemId: unknown, type: unknown) {
  const data = savedAnswers(headers.udid, pupil?.id)[`${kind} ${itemId} ${type}`]
  return data && { ...data, ...Object(data.t) }
}

const mean = (scores: readonly (number | null)[]) =>
  Math.round((scores.reduce<number>((sum, score) => sum + Number(score), 0) / scores.length) * 10) / 10

/** The ways of practising an item, with their scores. With the last of them the item is finished. */
function practiceTypes(call: Call, kind: string, itemId: unknown) {
  const ofText = waysOfText(itemOf(itemId))
  const types =
    ofText?.map(({ type }) => type) ?? short[String(itemId)] ?? (kind === 'course' ? ofCourse : all)
  const scores = types.map(type => {
    const answer = answerTo(call, kind, itemId, type)
    return answer ? Number(answer.score) : null
  })
  const { headers, pupil } = call
  if (scores.every(score => isEnough(itemId, score))) finish(headers.udid, pupil?.id, itemId, mean(scores))
  else if (!scores.includes(null)) sendBack(headers.udid, pupil?.id, itemId)
  return types.map((type, index) => ({
    type,
    name: ofText?.[index]?.name ?? names[type],
    score: scores[index],
    totalScore: 100,
  }))
}

const summary = (itemId: unknown, types: ReturnType<typeof practiceTypes>) => ({
  itemId,
  score: mean(types.map(({ score }) => score ?? 0)),
  totalScore: 100,
  practiceTypes: types,
})

/** Word homework: its ways of practising, its words, and what the pupil has handed in. */
export function addWordHomework(backend: Backend): void {
  const entries = (ids: readonly unknown[]) =>
    ids.flatMap(id => words.find(word => word.id === id) ?? []).map(word => wordEntry(word, backend.origin))

  backend.route('/word/findHomeworkAnswerList', call => practiceTypes(call, 'homework', call.data.itemId))
  backend.route('/word/selectByUIdItemIdType', call => {
    const { itemId, type } = call.data
    const { info, infoURL, wasteTime } = answerTo(call, 'homework', itemId, type) ?? {}
    return { info, infoURL, wasteTime }
  })
  backend.route('/apiv2/common/answer/getHomeworkAnswerScore', call => {
    const { itemId } = Object(call.data.t)
    return practiceScores(call, itemId) ?? summary(itemId, practiceTypes(call, 'homework', itemId))
  })
  backend.route('/apiv2/common/appCourseAnswer/getAnswerScore', call => {
    const { appCourseTaskItemId: itemId } = Object(call.data.t)
    return summary(itemId, practiceTypes(call, 'course', itemId))
  })

  for (const path of ['student/homework/wordPhrase', 'common/material']) {
    backend.route(`/apiv2/${path}/multiTopicWordList`, ({ data }) =>
      entries(Object(data.wordIds).map((each: unknown) => Object(each).materialId)),
    )
  }
}
