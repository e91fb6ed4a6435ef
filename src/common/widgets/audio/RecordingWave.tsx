import { useEffect, useState } from 'react'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import styles from './RecordingWave.module.css'

const middle = 15
const bars = Array.from({ length: 2 * middle + 1 }, (_, index) => Math.abs(index - middle))

/** Quiet voices are to be seen too. */
const heightOf = (volume: number) => 0.08 + 0.92 * Math.sqrt(Math.min(Math.max(volume, 0), 100) / 100)

/** The voice that is being recorded, running from the middle to both sides; a made-up wave while nobody measures it. */
export function RecordingWave() {
  const [volumes, setVolumes] = useState<readonly number[]>([])
  useEffect(() => {
    const subscription = FlutterEvaluatePluginV2.shared.volume.subscribe(volume =>
      setVolumes(before => (volume === null ? [] : [volume, ...before].slice(0, middle + 1))),
    )
    return () => subscription.unsubscribe()
  }, [])
  if (volumes.length === 0) return <img className={styles.wave} src="assets/images/gif_录音动效.gif" alt="" />
  return (
    <span className={styles.wave}>
      {bars.map((age, index) => (
        <span key={index} style={{ transform: `scaleY(${heightOf(volumes[age] ?? 0)})` }} />
      ))}
    </span>
  )
}
