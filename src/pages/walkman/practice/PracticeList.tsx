import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import type { MaterialInfo } from '../model/MaterialInfo.ts'
import styles from './PracticeList.module.css'

interface PracticeListProps {
  practices: readonly MaterialInfo[]
  isLocked: boolean
  onTap: (practice: MaterialInfo) => void
}

/** The practices of a material, with the pupil's scores. */
export function PracticeList({ practices, isLocked, onTap }: PracticeListProps) {
  return (
    <div className={styles.list}>
      {practices.map((practice, index) => (
        <button key={index} type="button" className={styles.row} onClick={() => onTap(practice)}>
          <span className={styles.name}>{practice.materialName}</span>
          {!practice.isDone ? (
            <span className={styles.open}>
              {isLocked && <img src="assets/images/walkman/icon_lock.png" alt="未解锁" />}
              去做题
            </span>
          ) : practice.score === null ? (
            <span className={styles.done}>已完成</span>
          ) : (
            <PracticeScore score={practice.score} totalScore={practice.totalScore || 100} />
          )}
        </button>
      ))}
    </div>
  )
}

function PracticeScore({ score, totalScore }: { score: number; totalScore: number }) {
  const scale = ScaleEdgeInset.vlSetWidth
  return (
    <span className={styles.score}>
      <CustomRatingBar
        score={score}
        totalScore={totalScore}
        starWidth={scale(16)}
        starSpaceWidth={scale(2)}
        starImg="assets/images/walkman/星星_实.png"
        starEmptyImg="assets/images/walkman/星星_空.png"
      />
      <span style={{ color: argbToCss(scoreColor((score / totalScore) * 100)) }}>
        {VLDouble.vlToStringAsFixedAndTrimmingZero(score)}分
      </span>
    </span>
  )
}
