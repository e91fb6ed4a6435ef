import type { VideoValue } from '@/platform/VideoOutput.ts'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** Draws the view again when what it picks of the video has changed. Pick a plain value, not an object. */
export const useVideoValue = <T extends number | boolean>(
  controller: VLVideoPlayerController,
  pick: (value: VideoValue) => T,
): T => useNotified(controller, () => pick(controller.value))
