import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import type { Exercise } from './exercises.ts'

const loadPage = async () => (await import('@/pages/text/TextHomeworkPage.ts')).TextHomeworkPage

export const textHomework: Exercise = {
  picture: 'assets/images/home/text.png',
  ofHomework: item => async () => new (await loadPage())(item, TaskUtils.answerPublic(item), item.canRedo),
  ofCourseTask: courseTask => async () => new (await loadPage())(null, true, courseTask.canRedo, courseTask),
}
