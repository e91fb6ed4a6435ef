import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { VLWebView } from '@/plugins/base_ui/widgets/webview/VLWebView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

/** A web page with which the host has opened the module. Its way back leads into the module. */
export class LaunchWebViewPage extends AppWidget {
  constructor(
    readonly url: string,
    readonly onBack: () => void,
  ) {
    super()
  }

  override createState() {
    return new LaunchWebViewPageState()
  }
}

class LaunchWebViewPageState extends AppWidgetStateNetRequest<LaunchWebViewPage> {
  override build(): ReactNode {
    const leave = () => {
      this.widget.onBack()
      return false
    }
    return <VLWillPopScope onWillPop={leave}>{this.widgetOfContent()}</VLWillPopScope>
  }

  override widgetOfContent(): ReactNode {
    const { url, onBack } = this.widget
    const errorView = (retry: () => void) => this.widgetOfLoadError(retry)
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '', onPressed: onBack })
    return (
      <Scaffold appBar={appBar} background={0x00ffffff}>
        {new VLWebView(null, url, { errorView }).toElement()}
      </Scaffold>
    )
  }
}
