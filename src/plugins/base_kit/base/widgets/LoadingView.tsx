import styles from './LoadingView.module.css'

const dots = Array.from({ length: 12 }, (_, index) => index)

/** A black box with a spinner in the middle of a clear layer that takes every touch. */
export function LoadingView() {
  return (
    <div className={styles.layer} role="progressbar" aria-label="加载中">
      <div className={styles.box}>
        <div className={styles.spinner}>
          {dots.map(index => (
            <span
              key={index}
              className={styles.arm}
              style={{ transform: `rotate(${index * 30}deg)`, animationDelay: `${(index - 12) * 100}ms` }}
            />
          ))}
        </div>
      </div>
    </div>
  )
}
