import { type Backend, type Call, Refusal } from '../Backend.ts'
import { finish, Homework, isEnough, itemOf, sendBack } from '../homework.ts'
import { listeningPracticeOf } from '../listening/practices.ts'
import { symbolOf } from '../phonetics/symbols.ts'
import { answersOnPhone, saveAnswer, savedAnswers } from '../savedAnswers.ts'

type Name = (answer: Record<string, unknown>) => unknown[]

const practiceOf = (answer: Record<string, unknown>) =>
  answer.wordPracticeType ?? answer.readingPracticeType ?? listeningPracticeOf(answer)

const ofHomework: Name = answer => ['homework', answer.itemId, practiceOf(answer)]
const ofCourse: Name = answer => ['course', answer.appCourseTaskItemId, practiceOf(answer)]
const ofPractice: Name = ({ writtenExamId, pronunciationId, materialId, readingPracticeType }) => [
  'practice',
  writtenExamId ?? pronunciationId ?? materialId ?? crypto.randomUUID(),
  readingPracticeType,
]

const textOf = (parts: unknown[]) => parts.filter(part => part !== undefined && part !== '').join(' ')

const rateOf = ({ score, totalScore }: Record<string, unknown>) =>
  Math.round((Number(score) / Number(totalScore)) * 1000) / 10 || 0

/** An item that is practised in one way only is finished with it, and one with films once all are seen. */
function finishItem({ headers, pupil }: Call, answer: Record<string, unknown>) {
  const { itemId, appCourseTaskItemId, courseProgress = 100 } = answer
  if (practiceOf(answer) !== undefined || courseProgress !== 100) return
  const rate = rateOf(answer)
  if (isEnough(itemId, rate)) finish(headers.udid, pupil?.id, itemId ?? appCourseTaskItemId, rate)
  else sendBack(headers.udid, pupil?.id, itemId)
}

/** What the pupil hears at once of a homework with a score to be reached. */
function verdictOn(answer: Record<string, unknown>) {
  const { itemId, score } = answer
  const minFinishRate = itemOf(itemId)?.minFinishRate
  const scoreRate = rateOf(answer)
  return minFinishRate ? { minFinishRate, score, scoreRate, needRedo: !isEnough(itemId, scoreRate) } : null
}

/** What pupils have answered: in homework one answer for each way of practising an item, else one for each practice. */
export function addAnswers(backend: Backend): void {
  const save = (name: Name) => (call: Call) => {
    const answer = Object(call.data.t)
    saveAnswer(call.headers.udid, call.pupil?.id, textOf(name(answer)), call.data)
    finishItem(call, answer)
    return verdictOn(answer)
  }
  /** The one that was handed in last, without a document when there is none. */
  const last =
    (name: Name) =>
    ({ headers, data, pupil }: Call) => {
      const saved = savedAnswers(headers.udid, pupil?.id)[textOf(name(Object(data.t)))]
      return saved ? { id: 'answer', ...Object(saved.t) } : {}
    }

  backend.route('/word/saveHomeworkAnswerByType', ({ headers, pupil, data }) =>
    saveAnswer(headers.udid, pupil?.id, textOf(['homework', data.itemId, data.type]), data),
  )
  backend.route('/apiv2/student/answer/saveHomeworkAnswer', save(ofHomework))
  backend.route('/apiv2/student/appCourseAnswer/saveAnswer', save(ofCourse))
  backend.route('/apiv2/student/answer/saveAnswer', save(ofPractice))

  backend.route('/apiv2/common/answer/getHomeworkAnswer', last(ofHomework))
  backend.route('/apiv2/common/appCourseAnswer/getAnswer', last(ofCourse))
  backend.route('/apiv2/student/answer/getAnswer', call => {
    const answer = last(ofPractice)(call)
    if (call.data.materialTypeId !== 'content.material.wordPronunciation') return answer
    const { pronunciationId } = Object(call.data.t)
    return { ...symbolOf(pronunciationId, backend.origin), info: answer.info }
  })

  const item = (find: (homework: Homework, id: unknown) => unknown) => (call: Call) => {
    const found = call.pupil && find(new Homework(call.pupil, String(call.headers.udid)), call.data.id)
    return found ?? new Refusal(30, '作业已被老师删除')
  }
  backend.route(
    '/apiv2/student/homework/getSimpleHomeworkItem',
    item((homework, id) => homework.item(id)),
  )
  backend.route(
    '/apiv2/common/appCourseTask/getAppCourseItemByItemId',
    item((homework, id) => homework.courseItem(id)),
  )
  backend.order('answers', ({ device }) => answersOnPhone(device))
}
