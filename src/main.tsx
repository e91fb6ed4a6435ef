import { connectScreens } from '@/app/connectScreens.ts'
import { DefaultHomePage } from '@/app/DefaultHomePage.tsx'
import { MyApp } from '@/app/MyApp.tsx'
import { guardModule, reportViewError } from '@/app/reportUncaught.ts'
import { startApp } from '@/app/startApp.tsx'
import { RouteObserverUtil } from '@/plugins/base_kit/base/widgets/RouteObserverUtil.ts'

guardModule()
connectScreens()
startApp(() => new DefaultHomePage().toElement(), {
  observers: [RouteObserverUtil.routeObserver],
  around: (navigator, screens) => new MyApp(navigator, screens).toElement(),
  onError: reportViewError,
})
