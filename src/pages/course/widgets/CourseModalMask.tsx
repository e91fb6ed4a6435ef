import styles from './CourseModalMask.module.css'

/** Dims what lies behind a drawer. A tap anywhere on it closes the drawer. */
export const CourseModalMask = ({ onTap }: { onTap: () => void }) => (
  <button type="button" aria-label="关闭弹层" className={styles.mask} onClick={onTap} />
)
