/*
 * Answers questions about homework bags, course tasks and mock exams, and books finished work.
 * Most routes go through forPupil, which refuses calls without a pupil and otherwise builds a
 * Homework for that pupil and device. Results arrive in two ways, by the route for a whole bag and
 * by the order named finish.
 */
import { type Backend, type Call, Refusal } from '../Backend.ts'
import { finish, Homework } from '../homework.ts'
import { finishPractice } from '../listening/practices.ts'

/**
 * One refusal object is shared by all calls that come without a pupil.
 */
const nobody = new Refusal(30, '请先登录')

/** Answers with the homework of the pupil who asks. */
export const forPupil = (answer: (homework: Homework, call: Call) => unknown) => (call: Call) =>
  call.pupil ? answer(new Homework(call.pupil, String(call.headers.udid)), call) : nobody

/** Homework bags, course tasks and online exams. */
export function addHomework(backend: Backend): void {
  backend.route(
    '/homework/findBagListV2ForHomePage',
    forPupil(({ bags }) => ({ isRemove: '0', bagList: bags })),
  )
  backend.route(
    '/homework/findItemListByBagId',
    forPupil((homework, { data }) => homework.bag(data.bagId) ?? new Refusal(30, '作业已被老师删除')),
  )
  // The comparison gives true for a bag that exists; otherwise the refusal takes its place, so the
  // client never receives a plain false.
  backend.route(
    '/homework/checkHomeworkBagValid',
    forPupil(
      (homework, { data }) => homework.bag(data.bagId) !== null || new Refusal(30, '作业已被老师删除'),
    ),
  )
  backend.route(
    '/homework/getBagIdByItemId',
    forPupil((homework, { data }) => {
      const bagId = homework.bagIdOf(data.itemId)
      return bagId ? { bagId } : new Refusal(30, '作业已被老师删除')
    }),
  )
  // This route does not go through forPupil: without a pupil, finish gets undefined as the id, and
  // the answer is still true.
  backend.route('/homework/finishHomeworkBag', ({ pupil, headers, data }) => {
    finish(headers.udid, pupil?.id, data.bagId)
    return true
  })
  backend.route(
    '/homeworkExam/findMockExamListForHomePage',
    forPupil(({ exams }) => ({ isRemove: '0', itemList: exams })),
  )
  backend.route(
    '/homeworkExam/getMockExamById',
    forPupil((homework, { data }) => ({ isRemove: '0', itemList: homework.exam(data.itemId) })),
  )
  backend.route(
    '/apiv2/student/appCourse/listCourseTasksForHomePage',
    forPupil(({ courseTasks }) => courseTasks),
  )
  // A missing score counts as 0, and Object turns a missing item into an empty object. The
  // listening practices get the result first; only when finishPractice returns something falsy is
  // it booked as homework, so it does not go to both.
  backend.order('finish', ({ device, pupilId, id, score, item }) => {
    const points = Number(score ?? 0)
    if (!finishPractice(device, pupilId, Object(item), points)) finish(device, pupilId, id, points)
  })
}
