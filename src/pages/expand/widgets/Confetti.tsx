import { VLImageAnimation } from '@/common/widgets/VLImageAnimation.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './Confetti.module.css'

/** Rains once over the top of its surroundings. */
export function Confetti({ onEnd }: { onEnd: () => void }) {
  const width = ScaleEdgeInset.getScreenWidth()
  return (
    <div className={styles.confetti}>
      {VLImageAnimation.gif('assets/images/expand/gif_礼花_03.gif', { width, height: width }, 30, {
        loopEndCallback: onEnd,
      })}
    </div>
  )
}
