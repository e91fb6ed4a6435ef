import { showReloadDialog } from '@/common/utils/dialog/showReloadDialog.ts'
import type { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import type { PageErrorViewState } from './PageErrorView.tsx'
import type { ViewState } from './ViewState.ts'

interface LoadOptions {
  /** The pupil has asked for it after a failure. */
  fromError?: boolean
}

/**
 * A part of a screen that loads by itself. Content that was there once stays when a later load fails, and who comes back
 * to the screen meets a new load.
 */
export class LoadedPart {
  state: ViewState = 'init'
  /** Of the view that stands in its place after a failure. */
  readonly errorView = new GlobalKey<PageErrorViewState>()
  private lastLoad = 0
  private shownLoad = 0

  constructor(
    private readonly screen: BaseWidgetState & { isOutdated?: boolean },
    /** Asks the server, and gives what takes the reply over. */
    private readonly request: (showLoading: boolean) => Promise<() => void>,
  ) {}

  /** For content that belongs to somebody else: what is still under way comes to nothing. */
  reset(): void {
    this.state = 'init'
    this.lastLoad += 1
    this.shownLoad = this.lastLoad
  }

  /** Gives the error of a failure. */
  async load({ fromError = false }: LoadOptions = {}): Promise<unknown> {
    const { screen } = this
    this.lastLoad += 1
    const load = this.lastLoad
    this.errorView.currentState?.startLoading()
    try {
      const take = await this.request(fromError)
      if (load < this.shownLoad) return null
      this.shownLoad = load
      take()
      this.state = 'content'
      return null
    } catch (error) {
      screen.printLog(String(error))
      // A newer load decides what shows.
      if (load < this.lastLoad) return null
      screen.isOutdated = true
      if (this.state !== 'content') this.state = 'error'
      const retry = () => void this.load({ fromError: true })
      if (fromError && screen.mounted) showReloadDialog(screen.context, retry)
      return error
    } finally {
      if (load === this.lastLoad) this.errorView.currentState?.stopLoading()
      screen.setState()
    }
  }
}
