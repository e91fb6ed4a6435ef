import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import type { JSChannel } from '@/plugins/base_ui/widgets/webview/JSChannel.ts'

/** A report of the product's web site. */
export abstract class WebReportPage extends AppWidget {
  jsChannels: readonly JSChannel[] = []

  constructor(
    readonly url: string,
    options: AppWidgetOptions,
  ) {
    super(options)
  }

  /** The page keeps one channel: a second one takes the place of the first. */
  addJSChannel(channel: JSChannel): this {
    this.jsChannels = [...this.jsChannels.slice(1), channel]
    return this
  }
}
