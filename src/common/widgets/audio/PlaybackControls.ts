import { AppWidget } from '@/common/base/AppWidget.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { OralPlayerControlStatus } from './OralPlayerControlStatus.ts'

/** Buttons that play a sample and the pupil's recording. Their owner makes them once, keeps them and sets their fields. */
export abstract class PlaybackControls extends AppWidget {
  /** An address, or a marker that the callback understands. */
  sampleAudioUrl: string | null = null
  recordAudioUrl: string | null = null
  headPhotoUrl = UserData.loggedUserData?.head ?? null
  controlStatus: OralPlayerControlStatus = 'Inactive'
  /** Plays what it gets and answers the status to show; null leaves it. */
  audioPlayCallBack: ((audio: string) => Promise<OralPlayerControlStatus | null>) | null = null
  /** Gets each new status, sets `controlStatus` and draws the owner anew. */
  onControlStatusChanged: (status: OralPlayerControlStatus) => void = () => {}
  /** There while the buttons are shown. */
  abstract controlsState: { startPlayAudio(): Promise<void>; startPlayRecordAudio(): Promise<void> } | null

  async play(audio: string | null): Promise<void> {
    if (!this.audioPlayCallBack || !VLString.isNotEmpty(audio)) return
    const status = await this.audioPlayCallBack(audio)
    if (status) this.onControlStatusChanged(status)
  }
}
