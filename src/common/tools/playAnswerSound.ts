import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'
import { VLAudioItem } from './VLAudioItem.ts'
import { VLAudioPlayer } from './VLAudioPlayer.ts'

/** Tells the ear whether an answer was right, once the eye has seen it. */
export function playAnswerSound(isRight: boolean): void {
  const sound = VLAudioItem.fromAsset(isRight ? 'audio/true.mp3' : 'audio/false.mp3')
  FrameCallbacks.afterNextFrame(() => void VLAudioPlayer.shared.play(sound))
}
