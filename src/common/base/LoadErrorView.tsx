import styles from './LoadErrorView.module.css'

/** What stands in place of content that could not be loaded or drawn. A tap tries again. */
export function LoadErrorView({ onTapTry }: { onTapTry?: (() => void) | undefined }) {
  return (
    <div className={styles.box}>
      <img src="assets/images/error/ic_request_error.png" alt="" className={styles.picture} />
      <button type="button" className={styles.retry} onClick={onTapTry}>
        <img src="assets/images/error/ic_refresh_little.png" alt="" />
        加载失败，点击重试
      </button>
    </div>
  )
}
