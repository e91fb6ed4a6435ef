import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import styles from './EmptyView.module.css'

interface EmptyViewProps {
  text: string
  picture?: string
  /** For a pupil who gets nothing before they have done something else. */
  wayOn?: { hint?: string; button: string; onTap: () => void } | null
}

/** Stands where there is nothing to show: says so, and what the pupil can do about it. */
export function EmptyView({ text, picture = 'assets/images/暂无作业.png', wayOn = null }: EmptyViewProps) {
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
