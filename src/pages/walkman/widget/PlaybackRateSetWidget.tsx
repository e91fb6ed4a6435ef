import type { KeyValue } from '@/publicModel/KeyValue.ts'
import { OptionSheet } from './OptionSheet.tsx'

interface PlaybackRateSetWidgetProps {
  options: readonly KeyValue<string>[]
  onSelected: (option: KeyValue<string>) => void
}

/** The content of a sheet with the speeds. */
export const PlaybackRateSetWidget = (props: PlaybackRateSetWidgetProps) => (
  <OptionSheet title="播放倍速" {...props} />
)
