import { useCallback, useSyncExternalStore } from 'react'
import type { VideoValue } from '@/platform/VideoOutput.ts'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** Draws the view again when what it picks of the video has changed. Pick a plain value, not an object. */
export function useVideoValue<T extends number | boolean>(
  controller: VLVideoPlayerController,
  pick: (value: VideoValue) => T,
): T {
  const subscribe = useCallback(
    (listener: () => void) => {
      controller.addListener(listener)
      return () => controller.removeListener(listener)
    },
    [controller],
  )
  return useSyncExternalStore(subscribe, () => pick(controller.value))
}
