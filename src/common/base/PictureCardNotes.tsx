import styles from './PictureCardNotes.module.css'

const notes = ['请在安静的环境下作答', '确保网络畅通', '作答过程中，请勿接打电话和切换至其他应用']

/** Stands under the card of an exercise that has not been done yet. */
export function ExerciseNotes() {
  return (
    <p className={styles.notes}>
      {notes.map(note => (
        <span key={note}>· {note}</span>
      ))}
    </p>
  )
}

/** What a finished exercise has brought. */
export function TotalScore({
  score,
  totalScore,
}: {
  score: string | number | null
  totalScore: string | number
}) {
  return (
    <div className={styles.result}>
      <p className={styles.total}>
        <b>{score}</b>/{totalScore}分
      </p>
      <p>总成绩</p>
    </div>
  )
}
