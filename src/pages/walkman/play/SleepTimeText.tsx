import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { SleepTimer } from '../player/SleepTimer.ts'
import { useSecondsLeft } from '../player/useSecondsLeft.ts'

/** When the listening ends by itself. */
export const SleepTimeText = ({ timer }: { timer: SleepTimer }) =>
  VLString.formatTime(useSecondsLeft(timer) ?? 0)
