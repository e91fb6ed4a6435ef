import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { openModule } from './openModule.ts'
import styles from './RecommendedModules.module.css'

/** Ways of learning that the product recommends to the pupil. */
export function RecommendedModules({ modules }: { modules: readonly ExamModuleModel[] }) {
  const context = useBuildContext()
  const size = ScaleEdgeInset.vlSetWidth(56)
  return (
    <div className={styles.grid}>
      {modules.map((module, index) => (
        <button
          key={module.id ?? index}
          type="button"
          className={styles.tile}
          onClick={() => void openModule(context, module)}
        >
          <strong className={styles.name}>{module.name}</strong>
          {ImageUtils.setNetWorkImage(module.mainPhoto, { width: size, height: size, fit: 'contain' })}
        </button>
      ))}
    </div>
  )
}
