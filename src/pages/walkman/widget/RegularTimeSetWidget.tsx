import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { KeyValue } from '@/publicModel/KeyValue.ts'
import type { SleepTimer } from '../player/SleepTimer.ts'
import { useSecondsLeft } from '../player/useSecondsLeft.ts'
import styles from './OptionSheet.module.css'
import { OptionSheet } from './OptionSheet.tsx'

interface RegularTimeSetWidgetProps {
  options: readonly KeyValue<string>[]
  onSelected: (option: KeyValue<string>) => void
  timer: SleepTimer
}

/** The content of a sheet with the choices of the sleep timer. */
export function RegularTimeSetWidget({ timer, ...options }: RegularTimeSetWidgetProps) {
  const seconds = useSecondsLeft(timer)
  const note = seconds === null ? null : <span className={styles.note}>{VLString.formatTime(seconds)}</span>
  return <OptionSheet title="定时关闭" note={note} {...options} />
}
