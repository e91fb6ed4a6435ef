import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { recallReceipts } from '@/common/run/receipts.ts'
import { VelmoState } from '@/plugins/base_kit/base/extension/VelmoState.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import type { Navigator } from '@/toolkit/Navigator.ts'
import { hostEvents } from './hostEvents.ts'

/** The root of the module, around all its screens: it opens the host's channels. */
export class MyApp extends AppWidget {
  constructor(
    readonly navigator: Navigator,
    readonly screens: ReactNode,
  ) {
    super()
  }

  createState() {
    return new _MyAppState()
  }
}

class _MyAppState extends AppWidgetStateRouteAware<MyApp> {
  override initState(): void {
    super.initState()
    VelmoState.setVertical(this).catch(() => {})
    void recallReceipts()
    VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => this.widget.navigator.canPop))
    // A parent may have paid for the study card meanwhile, and nobody tells.
    const returns = AppLifecycle.returns.subscribe(() => void UserData.refreshVoucherOfLastCard())
    this.vlAddStreamSubscription('returns', returns)
  }

  override userDataChangedHandle(): boolean {
    return false
  }

  override build(): ReactNode {
    return this.widget.screens
  }
}
