import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { TaskUtils } from '@/common/utils/TaskUtils.ts'
import type { Exercise } from './exercises.ts'

export const dubHomework: Exercise = {
  picture: 'assets/images/home/dub.png',
  ofHomework(item) {
    const { paperGroupId, name, finished } = item
    if (!paperGroupId) return 'host'
    if (finished) {
      const answerPublic = TaskUtils.answerPublic(item)
      return async () => {
        const { ExpandDubHomeworkAnswerDetailPage: Page } = await import(
          '@/pages/expand/ExpandDubVideoDetail/ExpandDubHomeworkAnswerDetailPage.tsx'
        )
        return new Page(item, { answerPublic })
      }
    }
    return async () => {
      const [{ ExpandDubVideoDetailPage }, { ExpandDubVideoMaterialModel }] = await Promise.all([
        import('@/pages/expand/ExpandDubVideoDetail/ExpandDubVideoDetailPage.tsx'),
        import('@/pages/expand/models/ExpandDubVideoMaterialModel.ts'),
      ])
      const material = new ExpandDubVideoMaterialModel(paperGroupId, name ?? '')
      return new ExpandDubVideoDetailPage(ModuleKey.dubHomeworkNew, material, { task: item })
    }
  },
}
