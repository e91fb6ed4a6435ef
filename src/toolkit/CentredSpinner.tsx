import styles from './CentredSpinner.module.css'
import { Spinner } from './Spinner.tsx'

/** A progress spinner in the middle of the space it is given. */
export function CentredSpinner() {
  return (
    <div className={styles.centred} role="progressbar" aria-label="加载中">
      <Spinner />
    </div>
  )
}
