import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { CourseControlLayer } from '../widgets/CourseControlLayer.tsx'
import { CourseModalMask } from '../widgets/CourseModalMask.tsx'
import { LessonDrawer } from '../widgets/LessonDrawer.tsx'
import { SpeedDrawer } from '../widgets/SpeedDrawer.tsx'
import { CourseFullscreenLifecycleCoordinator } from './CourseFullscreenLifecycleCoordinator.ts'
import styles from './CourseFullscreenPlayer.module.css'
import type { CoursePlaybackSession } from './CoursePlaybackSession.ts'
import type { PlaybackSpeed } from './CoursePlaybackState.ts'
import { CourseVideoSurface } from './CourseVideoSurface.tsx'
import { PlaybackRecovery } from './PlaybackRecovery.tsx'

/** Milliseconds without news of the session after which the controls leave. */
const restingTime = 5000

/** The lessons of a course on the whole screen of a phone held sideways. The page below keeps the session. */
export class CourseFullscreenPlayer extends AppWidget {
  constructor(readonly session: CoursePlaybackSession) {
    super()
  }

  createState() {
    return new _CourseFullscreenPlayerState()
  }

  /** The screen turns in the same moment, which is motion enough. */
  override get vlPushedRoute(): PageRoute {
    return new PageRoute(() => this.toElement(), {
      settings: this.vlBaseSettings,
      animated: false,
      isPart: true,
    })
  }
}

class _CourseFullscreenPlayerState extends AppWidgetState<CourseFullscreenPlayer> {
  private _fullscreenLifecycle: CourseFullscreenLifecycleCoordinator | null = null
  private _controlsVisible = true
  private _controlsHideTimer: ReturnType<typeof setTimeout> | undefined
  /** Whether the session needed the pupil when it last told of itself. */
  private _wasWaiting = false
  private _drawerType: 'none' | 'lesson' | 'speed' = 'none'
  private _isApplyingSpeed = false

  private get _session() {
    return this.widget.session
  }

  override initState(): void {
    super.initState()
    this._session.addListener(this._handleSessionChanged)
    this._fullscreenLifecycle = new CourseFullscreenLifecycleCoordinator(this._session, this)
    void this._fullscreenLifecycle.enterFullscreen()
  }

  override dispose(): void {
    clearTimeout(this._controlsHideTimer)
    this._session.removeListener(this._handleSessionChanged)
    this._fullscreenLifecycle?.exitFullscreen()
    super.dispose()
  }

  override build(): ReactNode {
    const { _session: session, _drawerType: drawer } = this
    return (
      <VLWillPopScope onWillPop={this._handleSystemBack}>
        <div className={styles.page}>
          <CourseVideoSurface session={session} />
          <EchoGuard key={this._controlsVisible ? 'controls' : 'video'}>
            <button
              type="button"
              className={styles.surface}
              aria-label={this._controlsVisible ? '隐藏控制栏' : '显示控制栏'}
              onClick={this._toggleControlsFromVideo}
            />
          </EchoGuard>
          <PlaybackRecovery
            session={session}
            onRetry={this._handleControlInteraction}
            onRetryOrientation={() => void this._fullscreenLifecycle?.retryOrientation()}
          />
          {this._controlsVisible && (
            <EchoGuard>
              <CourseControlLayer
                session={session}
                onBack={this._leaveFullscreen}
                onOpenLessons={() => this._setDrawer('lesson')}
                onOpenSpeeds={() => this._setDrawer('speed')}
                onNext={this._playNext}
                onInteraction={this._handleControlInteraction}
              />
            </EchoGuard>
          )}
          {drawer !== 'none' && (
            <EchoGuard key={drawer}>
              <CourseModalMask onTap={this._closeDrawer} />
              {drawer === 'lesson' ? (
                <LessonDrawer
                  session={session}
                  onClose={this._closeDrawer}
                  onSelectLesson={this._selectLesson}
                />
              ) : (
                <SpeedDrawer
                  session={session}
                  onClose={this._closeDrawer}
                  onSelectSpeed={this._selectSpeed}
                />
              )}
            </EchoGuard>
          )}
        </div>
      </VLWillPopScope>
    )
  }

  private get _isWaiting(): boolean {
    const { playbackState, error } = this._session.state
    return playbackState !== 'playing' || error !== null
  }

  /** Brings the controls up when the pupil is needed. While the lesson plays they leave by themselves. */
  private readonly _handleSessionChanged = () => {
    const { _isWaiting: isWaiting } = this
    if (isWaiting && !this._wasWaiting) this._showControls(true)
    else this._scheduleControlsHide()
    this._wasWaiting = isWaiting
  }

  private _showControls(shown: boolean) {
    if (shown !== this._controlsVisible) {
      this.setState(() => {
        this._controlsVisible = shown
      })
    }
    this._scheduleControlsHide()
  }

  private _scheduleControlsHide() {
    clearTimeout(this._controlsHideTimer)
    if (!this._controlsVisible || this._drawerType !== 'none' || this._isWaiting) return
    this._controlsHideTimer = setTimeout(() => this._showControls(false), restingTime)
  }

  private readonly _handleControlInteraction = () => this._showControls(true)

  private readonly _toggleControlsFromVideo = () => this._showControls(!this._controlsVisible)

  private _setDrawer(type: 'none' | 'lesson' | 'speed') {
    this.setState(() => {
      this._drawerType = type
    })
    this._handleControlInteraction()
  }

  private readonly _closeDrawer = () => this._setDrawer('none')

  private readonly _playNext = async () => {
    const { _session: session } = this
    this._handleControlInteraction()
    const isPlaying = await session.nextLesson()
    const { error } = session.state
    if (!isPlaying && this.isOpen && error?.type === 'lessonSwitchFailed') this.toast(error.message)
  }

  /** A lesson that does not come leaves the drawer open, which says why. */
  private readonly _selectLesson = async (lessonId: string) => {
    if ((await this._session.selectLesson(lessonId)) && this._drawerType === 'lesson') this._closeDrawer()
  }

  private readonly _selectSpeed = async (speed: PlaybackSpeed) => {
    if (this._isApplyingSpeed) return
    this._isApplyingSpeed = true
    const isApplied = await this._session.setPlaybackSpeed(speed)
    this._isApplyingSpeed = false
    if (isApplied && this._drawerType === 'speed') this._closeDrawer()
  }

  private readonly _handleSystemBack = () => {
    this._fullscreenLifecycle?.exitFullscreen()
    return true
  }

  private readonly _leaveFullscreen = () => {
    this._fullscreenLifecycle?.exitFullscreen()
    this.vlPop()
  }
}
