import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { courseSource } from '@/publicModel/WordErrorData.ts'
import type { Exercise } from './exercises.ts'

/** The version of word homework that the module has the screens for. */
const ownVersion = 1

const loadPage = async () => (await import('@/pages/word/WordHomeworkPage.tsx')).WordHomeworkPage

export const wordHomework: Exercise = {
  picture: 'assets/images/home/word.png',
  ofHomework(item, { wordHomeworkVersion }) {
    if (wordHomeworkVersion !== ownVersion) return 'host'
    return async () => {
      const { id, answerTimes, canRedo, category, flag, score, name, paperQuestionIds } = item
      const type = HomeworkType.fromValue(flag)
      const answerPublic = TaskUtils.answerPublic(item)
      const options = { taskId: id ?? '' }
      const Page = await loadPage()
      return new Page(
        answerTimes,
        canRedo,
        category,
        type,
        score,
        name,
        answerPublic,
        paperQuestionIds,
        options,
      )
    }
  },

  ofCourseTask: courseTask => async () => {
    const { answerTimes, canRedo, flag, score, name, paperQuestionIds } = courseTask
    const type = HomeworkType.fromValue(flag)
    const options = { courseTask }
    const Page = await loadPage()
    return new Page(answerTimes, canRedo, courseSource, type, score, name, true, paperQuestionIds, options)
  },
}
