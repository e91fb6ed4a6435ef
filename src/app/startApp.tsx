import '@/platform/oldPhones.ts'
import type { ReactNode } from 'react'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { settings } from '@/common/config/settings.ts'
import { listenToSystem } from '@/platform/SystemChannel.ts'
import { serveFiles } from '@/platform/serveFiles.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { GlobalLoadingView } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import { ScopeContext } from '@/toolkit/BuildContext.ts'
import { Navigator, type NavigatorObserver } from '@/toolkit/Navigator.ts'
import { NavigatorView } from '@/toolkit/NavigatorView.tsx'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { runApp } from '@/toolkit/runApp.tsx'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'

export interface AppOptions {
  observers: readonly NavigatorObserver[]
  /** Puts something around all screens. */
  around?: (navigator: Navigator, screens: ReactNode) => ReactNode
  onError(error: unknown): void
}

const errorView = (retry: () => void) => <LoadErrorView onTapTry={retry} />

/** Puts the home screen into the page, at the scale of this device and under the phone's own back button. */
export function startApp(home: RouteBuilder, { observers, around, onError }: AppOptions): Navigator {
  NetConfig.shared.settings = settings.requests
  ScreenMetrics.init()
  // Style sheets are written in design lengths: 16 of them are one root font size.
  ScreenMetrics.changes.subscribe(() => {
    document.documentElement.style.fontSize = `${ScaleEdgeInset.vlSetWidth(16)}px`
  })
  const navigator = new Navigator([...observers, PupilRoutes.observer])
  PupilRoutes.watch(navigator)
  void navigator.push(new PageRoute(home, { settings: { name: '/' } }))
  serveFiles()
  listenToSystem({ back: () => navigator.maybePop(), safeArea: ScreenMetrics.setHostSafeArea })
  const screens = <NavigatorView navigator={navigator} errorView={errorView} onError={onError} />
  const view = (
    <ScopeContext value={{ navigator, route: null }}>
      {around?.(navigator, screens) ?? screens}
      <GlobalLoadingView />
    </ScopeContext>
  )
  runApp(view, onError)
  return navigator
}
