import { VLAudioItem } from './VLAudioItem.ts'
import { VLAudioPlayer } from './VLAudioPlayer.ts'

/** Tells the ear whether an answer was right. Nobody waits for the sound. */
export function playAnswerSound(isRight: boolean): void {
  void VLAudioPlayer.shared.play(VLAudioItem.fromAsset(isRight ? 'audio/true.mp3' : 'audio/false.mp3'))
}
