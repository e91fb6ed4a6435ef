import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import type { Exercise } from './exercises.ts'

const loadPage = async () => (await import('@/pages/write/WritePage.tsx')).WritePage

const actionOf = ({ finished }: { finished: boolean }) => (finished ? 'complete' : 'next')

/** Papers of written questions. */
export const writing: Exercise = {
  picture: 'assets/images/home/writing.png',
  ofHomework: homeworkItem => async () => {
    const Page = await loadPage()
    return new Page({
      homeworkItem,
      answerPublic: TaskUtils.answerPublic(homeworkItem),
      canRedo: homeworkItem.canRedo,
      finishAction: actionOf(homeworkItem),
    })
  },

  ofCourseTask: courseTask => async () => {
    const Page = await loadPage()
    return new Page({
      courseTask,
      answerPublic: true,
      canRedo: courseTask.canRedo,
      finishAction: actionOf(courseTask),
    })
  },
}
