import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import type { VLAudioItem } from './VLAudioItem.ts'
import { VLAudioPlayer } from './VLAudioPlayer.ts'

/** Plays the sound, and answers like `play`. A failure is reported, and its text is for the pupil. */
export function playSound(
  item: VLAudioItem,
  moduleKey: ModuleKey,
  onError: (text: string) => void,
): Promise<number> {
  return VLAudioPlayer.shared.play(item, {
    audioPlayErrorCallBack: text => {
      const report = `Error: ${text}\n URL: ${item.firstUrl}`
      ReportManager.getInstance().handleGeneralError(moduleKey.value, '97000', report)
      // A host without a copy of the sound says nothing.
      onError(text || '播放失败')
    },
  })
}
