import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import type { Exercise } from './exercises.ts'

const loadPractice = async () =>
  (await import('@/pages/phonetic/PhoneticPracticePage.ts')).PhoneticPracticePage

/** The words of a phonetic symbol. */
export const symbols: Exercise = {
  picture: 'assets/images/home/phonetic.png',
  ofHomework: item => async () => new (await import('@/pages/symbols/SymbolsPage.tsx')).SymbolsPage({ item }),
}

/** The films of the phonetic plan. */
export const phoneticFilms: Exercise = {
  picture: 'assets/images/home/video.png',
  ofHomework: item => async () =>
    new (await import('@/pages/phonetic/VideoCoursesPage.tsx')).VideoCoursesPage(item),
}

/** The questions of the phonetic plan. Once they are handed in, the pupil looks at the answers. */
export const phoneticPlan: Exercise = {
  picture: 'assets/images/home/phonetic.png',
  ofHomework(item) {
    const { finished, canRedo } = item
    const isReport = finished && TaskUtils.answerPublic(item)
    if (finished && !isReport && !canRedo) {
      void FlutterVLBaseMCPlugin.shared.toast('要老师公布答案才能查看报告噢')
      return 'told'
    }
    return async () => new (await loadPractice())({ item, isReport })
  },

  ofCourseTask: courseTask => async () =>
    new (await loadPractice())({ courseTask, isReport: courseTask.finished }),
}
