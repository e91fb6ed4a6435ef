import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import type { ListenAndReadTheText_ItemTypeScoreModel } from './models/ListenAndReadTheText_ItemTypeScoreModel.ts'
import styles from './PracticeCard.module.css'

interface PracticeCardProps {
  score: ListenAndReadTheText_ItemTypeScoreModel
  isLocked: boolean
  onTap: () => void
}

/** A way of practising a text, with what the pupil has reached in it. */
export function PracticeCard({ score: { label, score }, isLocked, onTap }: PracticeCardProps) {
  return (
    <button type="button" className={styles.card} onClick={onTap}>
      <span className={styles.texts}>
        <b>{label}</b>
        {score === null ? <span className={styles.open}>未练习</span> : <CustomRatingBar score={score} />}
      </span>
      {isLocked && <img src="assets/images/phoneticAlphabet/国际音频_Index_Lock.png" alt="已锁定" />}
    </button>
  )
}
