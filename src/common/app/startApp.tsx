import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { settings } from '@/common/config/settings.ts'
import { listenToSystem } from '@/platform/SystemChannel.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { GlobalLoadingView } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { Navigator, type NavigatorObserver } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { runApp } from '@/toolkit/runApp.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'

export interface AppOptions {
  observers: readonly NavigatorObserver[]
  onError(error: unknown): void
}

const errorView = (retry: () => void) => <LoadErrorView onTapTry={retry} />

/** Puts the home screen into the page, at the scale of this device and under the phone's own back button. */
export function startApp(home: RouteBuilder, { observers, onError }: AppOptions): Navigator {
  NetConfig.shared.settings = settings.requests
  ScreenMetrics.init()
  // Style sheets are written in design lengths: 16 of them are one root font size.
  ScreenMetrics.changes.subscribe(() => {
    document.documentElement.style.fontSize = `${ScaleEdgeInset.vlSetWidth(16)}px`
  })
  const navigator = new Navigator(observers)
  void navigator.push(new PageRoute(home, { settings: { name: '/' } }))
  listenToSystem({ back: () => navigator.maybePop(), safeArea: ScreenMetrics.setHostSafeArea })
  const view = (
    <>
      <NavigatorView navigator={navigator} errorView={errorView} />
      <GlobalLoadingView />
    </>
  )
  runApp(view, onError)
  return navigator
}
