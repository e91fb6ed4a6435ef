import { DefaultHomePage } from './common/app/DefaultHomePage.tsx'
import { MyApp } from './common/app/MyApp.tsx'
import { guardModule, reportViewError } from './common/app/reportUncaught.ts'
import { startApp } from './common/app/startApp.tsx'
import { RouteObserverUtil } from './plugins/base_kit/base/widgets/RouteObserverUtil.ts'

guardModule()
startApp(() => new DefaultHomePage().toElement(), {
  observers: [RouteObserverUtil.routeObserver],
  around: (navigator, screens) => new MyApp(navigator, screens).toElement(),
  onError: reportViewError,
})
