import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { openPlayPage } from '../openPlayPage.ts'
import type { AlbumPlayer } from '../player/AlbumPlayer.ts'

/** What the mini players have in common: they show the album that plays, and lead to its page. */
export abstract class MiniPlayerState<W extends AppWidget> extends AppWidgetStateRouteAware<W> {
  protected player: AlbumPlayer | null = null

  protected abstract widgetOf(player: AlbumPlayer): ReactNode

  protected follow(player: AlbumPlayer | null): void {
    if (player === this.player) return
    this.player?.removeListener(this._redraw)
    player?.addListener(this._redraw)
    this.setState(() => {
      this.player = player
    })
  }

  override dispose(): void {
    this.player?.removeListener(this._redraw)
    super.dispose()
  }

  private readonly _redraw = () => this.setState()

  protected readonly _open = (): void => {
    const { player, context } = this
    if (player) void openPlayPage(context, player)
  }

  override build(): ReactNode {
    return this.player && this.widgetOf(this.player)
  }
}
