import { useEffect, useState } from 'react'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import styles from './RecordingWave.module.css'

const middle = 15
/** Between the middles of two bars, in units of the drawing. */
const step = 8.1
const ages = Array.from({ length: 2 * middle + 1 }, (_, index) => Math.abs(index - middle))

/** From the middle to the end of a bar. Quiet voices are to be seen too. */
const reachOf = (volume: number) => 0.4 + 25.6 * Math.sqrt(Math.min(Math.max(volume, 0), 100) / 100)

/** One shape for all bars: phones draw it ten times a second beside the recording. */
const barsOf = (volumes: readonly number[]) =>
  ages
    .map((age, index) => {
      const reach = reachOf(volumes[age] ?? 0)
      return `M${(4 + index * step).toFixed(1)} ${(30 - reach).toFixed(1)}v${(2 * reach).toFixed(1)}`
    })
    .join('')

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
    <svg className={styles.wave} viewBox="0 0 252 60" aria-hidden="true">
      <path d={barsOf(volumes)} />
    </svg>
  )
}
