import { inTime } from '@/common/utils/inTime.ts'
import { SystemSettings } from '@/platform/SystemSettings.ts'
import { VelmoState } from '@/plugins/base_kit/base/extension/VelmoState.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { WidgetState } from '@/toolkit/Widget.tsx'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'

/** So many milliseconds the video waits for a host to turn the screen. */
const patience = 1000

/** Turns the phone for a lesson in full screen, and back. */
export class CourseFullscreenLifecycleCoordinator {
  private hasExited = false

  constructor(
    readonly session: CoursePlaybackSession,
    private readonly screen: WidgetState,
  ) {}

  async enterFullscreen(): Promise<void> {
    await this.retryOrientation()
    if (!this.hasExited && this.session.state.playbackState !== 'playing') void this.session.play()
  }

  async retryOrientation(): Promise<void> {
    const isTurned = await this.turn(VelmoState.setHorizontal(this.screen), false)
    if (!this.hasExited) this.tell(isTurned)
  }

  /** At once: whatever the video or the host are waiting for, the pupil is back. */
  exitFullscreen(): void {
    if (this.hasExited) return
    this.hasExited = true
    void this.session.pause()
    void this.turn(VelmoState.setVertical(this.screen), true).then(isTurned => this.tell(isTurned))
  }

  private async turn(orientation: Promise<void>, showsBars: boolean): Promise<boolean> {
    const calls = [orientation, SystemSettings.showSystemBars(showsBars)]
    const ends = await inTime(Promise.allSettled(calls), patience)
    for (const end of ends ?? [])
      if (end.status === 'rejected') VLLog.w('CourseFullscreenLifecycleCoordinator', String(end.reason))
    return ends?.every(({ status }) => status === 'fulfilled') ?? true
  }

  private tell(isTurned: boolean) {
    if (isTurned) this.session.clearOrientationError()
    else this.session.reportOrientationError()
  }
}
