import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './showPickSheet.module.css'

const labels = { pickImages: '从相册选择图片', pickVideo: '从相册选择视频' }

export type FeedbackPickAction = keyof typeof labels

/** Asks what the pupil wants to add. Null when they change their mind. */
export const showPickSheet = (
  context: BuildContext,
  actions: readonly FeedbackPickAction[],
): Promise<FeedbackPickAction | null> =>
  showModal<FeedbackPickAction>(context, close => (
    <div className={styles.sheet}>
      <div className={styles.card}>
        {actions.map(action => (
          <button key={action} type="button" onClick={() => close(action)}>
            {labels[action]}
          </button>
        ))}
      </div>
      <div className={styles.card}>
        <button type="button" className={styles.cancel} onClick={() => close()}>
          取消
        </button>
      </div>
    </div>
  ))
