import { useEffect, useRef, useState } from 'react'
import { LineSliderWidget } from '@/common/widgets/LineSliderWidget.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { useLatestOf } from '@/toolkit/useLatest.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import { usePlayedShare } from '../widget/usePlayedShare.ts'
import styles from './PlayProgressBar.module.css'

/** Something that plays has begun, even if it is not a second long. */
const timeText = (time: number) => VLString.timeStringByDuration(time > 0 ? Math.max(time, 1000) : 0)

/** The sound moves only after the last of several taps. */
const tapPatience = 250

/** How much of a material was heard, with both times on the knob. */
export function PlayProgressBar({ player, canDrag }: { player: MaterialPlayer; canDrag: boolean }) {
  const share = usePlayedShare(player)
  const duration = useLatestOf(player.progress, progress => progress.duration)
  const played = useLatestOf(player.progress, ({ position }) => timeText(position))
  /** Where the finger is on the line. */
  const [sought, seek] = useState<number | null>(null)
  const tapped = useRef<ReturnType<typeof setTimeout>>(undefined)
  const drag = useRef({ isOn: false, to: 0 })
  useEffect(() => () => clearTimeout(tapped.current), [])

  const go = (fraction: number) => {
    player.seek(duration * fraction)
    seek(null)
  }
  return (
    <LineSliderWidget
      value={sought ?? share}
      backgroundColor={0x4dffffff}
      valueColor={0xffffffff}
      barHeight={ScaleEdgeInset.vlSetWidth(4)}
      dragWidth={ScaleEdgeInset.vlSetWidth(54)}
      dragWidget={
        <span className={styles.knob}>
          {sought === null ? played : timeText(duration * sought)}/{timeText(duration)}
        </span>
      }
      canDrag={canDrag}
      label="播放进度"
      onDragStart={() => {
        drag.current.isOn = true
      }}
      onChange={fraction => {
        seek(fraction)
        drag.current.to = fraction
        clearTimeout(tapped.current)
        if (!drag.current.isOn) tapped.current = setTimeout(() => go(fraction), tapPatience)
      }}
      onDragEnd={() => {
        drag.current.isOn = false
        go(drag.current.to)
      }}
    />
  )
}
