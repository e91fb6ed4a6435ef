import styles from './Spinner.module.css'

/** A ring that turns, as large as the text around it and in its colour. */
export function Spinner() {
  return <span className={styles.spinner} />
}
