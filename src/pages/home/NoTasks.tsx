import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import styles from './NoTasks.module.css'

interface NoTasksProps {
  text: string
  /** For a pupil who gets no tasks before they are in a class. */
  onJoinClass?: (() => void) | null
}

/** Stands in place of tasks. */
export function NoTasks({ text, onJoinClass = null }: NoTasksProps) {
  return (
    <div className={styles.view}>
      <img src="assets/images/暂无作业.png" alt="" className={styles.picture} />
      <p className={styles.text}>{text}</p>
      {onJoinClass && (
        <>
          <p className={styles.hint}>加入班级后，就能看到老师布置的任务</p>
          <div className={styles.button}>
            <AppCommonButton text="加入班级" onTap={onJoinClass} />
          </div>
        </>
      )}
    </div>
  )
}
