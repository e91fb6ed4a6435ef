import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

interface Times {
  /** In seconds. */
  sectionBeginTime: number | null
  sectionEndTime: number | null
}

/** A part of the sound of a text. Without an end after its beginning it plays out. Null without a sound. */
export function stretchOf(
  url: string | null,
  { sectionBeginTime, sectionEndTime }: Times,
): VLAudioItem | null {
  if (!VLString.isNotEmpty(url)) return null
  const position = VLDuration.seconds(sectionBeginTime ?? 0)
  const end = VLDuration.seconds(sectionEndTime ?? 0)
  return new VLAudioItem(url, { position, pauseTime: end > position ? end : null })
}
