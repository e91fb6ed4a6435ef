import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { Exercise } from './exercises.ts'

export const dubHomework: Exercise = {
  ofHomework(item) {
    const { paperGroupId, name } = item
    if (!paperGroupId) return 'host'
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
