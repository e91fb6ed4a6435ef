import type { ReactNode } from 'react'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { WalkManCache } from '@/pages/walkman/model/cache/WalkManCache.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FloatingView } from '@/toolkit/FloatingView.tsx'
import { StatefulWidget } from '@/toolkit/Widget.tsx'

/** The mini player of the listening player, floating over the tabs while its audio plays. */
export class MiniPlayerLayer extends StatefulWidget {
  createState() {
    return new _MiniPlayerLayerState()
  }
}

/** A screen that has just closed may still be writing down what was playing. */
const settleTime = 400

class _MiniPlayerLayerState extends BaseWidgetStateRouteAware<MiniPlayerLayer> {
  private cache: WalkManCache | null = null
  private player: ReactNode = null
  /** A player that is shown anew begins with a fresh state. */
  private count = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  /** Looks again whether something plays that the pupil should see. */
  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    clearTimeout(this.timer)
    const update = () => void this.update().catch(error => VLLog.w('MiniPlayerLayer', String(error)))
    this.timer = setTimeout(update, settleTime)
  }

  override baseUserDataChangedHandle(): boolean {
    return false
  }

  override dispose(): void {
    clearTimeout(this.timer)
    super.dispose()
  }

  private get isCovered(): boolean {
    return !this.mounted || this.context.navigator.currentPage !== this.context.route
  }

  private async update() {
    if (!this.cache && !VLAudioPlayer.isPlaying) return
    const [{ WalkManCache }, { HomePlayWidget }] = await Promise.all([
      import('@/pages/walkman/model/cache/WalkManCache.ts'),
      import('@/pages/walkman/widget/HomePlayWidget.tsx'),
    ])
    const cache = await WalkManCache.queryWalkManCache(UserData.loggedUserData?.id ?? null)
    // The sounds of a screen above are not for this player.
    if (this.isCovered) return
    // A player that pauses keeps its place, unless the pupil has listened to something else since.
    const isOther = this.cache !== null && this.cache.material?.id !== cache?.material?.id
    if (!VLAudioPlayer.isPlaying && !isOther) return
    const key = ++this.count
    this.show(cache, cache && new HomePlayWidget(cache, () => this.show(null, null), { key }).toElement())
  }

  private show(cache: WalkManCache | null, player: ReactNode) {
    this.setState(() => {
      this.cache = cache
      this.player = player
    })
  }

  override build(): ReactNode {
    return this.player && <FloatingView margin={{ side: 5, top: 10, bottom: 43 }}>{this.player}</FloatingView>
  }
}
