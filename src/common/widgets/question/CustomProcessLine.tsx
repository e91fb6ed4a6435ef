import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import styles from './CustomProcessLine.module.css'

interface CustomProcessLineProps {
  /** From 0 to 1. */
  progress: number
  /** In logical pixels. */
  height?: number
}

/** A bar that fills from the left, over whatever lies below it. */
export function CustomProcessLine({
  progress,
  height = ScaleEdgeInset.vlSetWidth(14),
}: CustomProcessLineProps) {
  const percent = Math.min(Math.max(progress || 0, 0), 1) * 100
  return (
    <div
      className={styles.line}
      style={{ height, borderRadius: height / 2 }}
      role="progressbar"
      aria-label="进度"
      aria-valuenow={Math.round(percent)}
    >
      <div className={styles.fill} style={{ width: `${percent}%` }} />
    </div>
  )
}
