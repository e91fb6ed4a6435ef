import type { ReactNode } from 'react'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { WalkManCache } from '@/pages/walkman/WalkManCache.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FloatingView } from '@/toolkit/FloatingView.tsx'
import { StatefulWidget, WidgetState } from '@/toolkit/Widget.tsx'

/** The mini player of the listening player, floating over the tabs while its audio plays. */
export class MiniPlayerLayer extends StatefulWidget {
  createState() {
    return new MiniPlayerLayerState()
  }
}

/** A screen that has just closed may still be writing down what was playing. */
const settleTime = 400

export class MiniPlayerLayerState extends WidgetState<MiniPlayerLayer> {
  private cache: WalkManCache | null = null
  private player: ReactNode = null
  /** Each refresh begins with a fresh mini player. */
  private count = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  /** Looks again whether something plays that the pupil should see. */
  refresh(): void {
    clearTimeout(this.timer)
    const update = () => void this.update().catch(error => VLLog.w('MiniPlayerLayer', String(error)))
    this.timer = setTimeout(update, settleTime)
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
      import('@/pages/walkman/WalkManCache.ts'),
      import('@/pages/walkman/HomePlayWidget.tsx'),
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
