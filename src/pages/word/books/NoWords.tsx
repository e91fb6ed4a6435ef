import styles from './NoWords.module.css'

export function NoWords() {
  return (
    <div className={styles.box}>
      <img src="assets/images/未加入班级.png" alt="" />
      <p>生词本空空如也呢~</p>
    </div>
  )
}
