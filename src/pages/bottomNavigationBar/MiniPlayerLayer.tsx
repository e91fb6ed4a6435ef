import type { ReactNode } from 'react'
import type { AlbumPlayer } from '@/pages/walkman/player/AlbumPlayer.ts'
import { listening } from '@/pages/walkman/player/listening.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FloatingView } from '@/toolkit/FloatingView.tsx'
import { StatefulWidget } from '@/toolkit/Widget.tsx'

/** The mini player of the listening player, floating over the tabs while its album plays. */
export class MiniPlayerLayer extends StatefulWidget {
  createState() {
    return new _MiniPlayerLayerState()
  }
}

class _MiniPlayerLayerState extends BaseWidgetStateRouteAware<MiniPlayerLayer> {
  private shown: AlbumPlayer | null = null
  private view: ReactNode = null

  /** Looks again whether something plays that the pupil should see. */
  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    const { player } = listening
    // One that pauses keeps its place.
    if (player === this.shown) return
    this.show(null, null)
    if (player?.isGoingOn) this.open(player).catch(error => VLLog.w('MiniPlayerLayer', String(error)))
  }

  override baseUserDataChangedHandle(): boolean {
    return false
  }

  private async open(player: AlbumPlayer) {
    const { HomePlayWidget } = await import('@/pages/walkman/widget/HomePlayWidget.tsx')
    if (player !== listening.player) return
    player.addListener(this.hideWithPlayer)
    this.show(player, new HomePlayWidget(player).toElement())
  }

  /** The pupil has closed it, or another one has logged in. */
  private readonly hideWithPlayer = () => {
    if (this.shown !== listening.player) this.show(null, null)
  }

  override dispose(): void {
    this.shown?.removeListener(this.hideWithPlayer)
    super.dispose()
  }

  private show(player: AlbumPlayer | null, view: ReactNode) {
    if (player !== this.shown) this.shown?.removeListener(this.hideWithPlayer)
    this.setState(() => {
      this.shown = player
      this.view = view
    })
  }

  override build(): ReactNode {
    return this.view && <FloatingView margin={{ side: 5, top: 10, bottom: 43 }}>{this.view}</FloatingView>
  }
}
