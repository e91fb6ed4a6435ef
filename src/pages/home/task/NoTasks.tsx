import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import styles from './NoTasks.module.css'

interface NoTasksProps {
  text: string
  picture?: string
  /** For a pupil who gets nothing before they have done something else. */
  wayOn?: { hint?: string; button: string; onTap: () => void } | null
}

/** Stands in place of tasks. */
export function NoTasks({ text, picture = 'assets/images/暂无作业.png', wayOn = null }: NoTasksProps) {
  return (
    <div className={styles.view}>
      <img src={picture} alt="" className={styles.picture} />
      <p className={styles.text}>{text}</p>
      {wayOn && (
        <>
          <p className={styles.hint}>{wayOn.hint}</p>
          <div className={styles.button}>
            <AppCommonButton text={wayOn.button} onTap={wayOn.onTap} />
          </div>
        </>
      )}
    </div>
  )
}
