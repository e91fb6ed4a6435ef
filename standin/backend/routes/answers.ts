import type { Backend, Call } from '../Backend.ts'
import { saveAnswer, savedAnswers } from '../savedAnswers.ts'

/** What pupils have answered: in homework one answer for each way of practising an item, else one for each practice. */
export function addAnswers(backend: Backend): void {
  const save = (name: (data: Record<string, unknown>) => unknown[]) => (call: Call) =>
    saveAnswer(call, name(call.data).join(' '))

  backend.route(
    '/word/saveHomeworkAnswerByType',
    save(({ itemId, type }) => ['homework', itemId, type]),
  )
  backend.route(
    '/apiv2/student/answer/saveHomeworkAnswer',
    save(({ t }) => ['homework', Object(t).itemId, practiceOf(t)]),
  )
  backend.route(
    '/apiv2/student/appCourseAnswer/saveAnswer',
    save(({ t }) => ['course', Object(t).appCourseTaskItemId, practiceOf(t)]),
  )
  backend.route(
    '/apiv2/student/answer/saveAnswer',
    save(() => ['practice', crypto.randomUUID()]),
  )
  backend.order('answers', ({ device }) => savedAnswers(device))
}

const practiceOf = (answer: unknown) => {
  const { wordPracticeType, readingPracticeType = '' } = Object(answer)
  return wordPracticeType ?? readingPracticeType
}
