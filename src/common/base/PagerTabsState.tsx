import type { ReactNode } from 'react'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import type { AppWidget } from './AppWidget.ts'
import { AppWidgetStateRouteAware } from './AppWidgetStateRouteAware.ts'
import { PagerTabs } from './PagerTabs.tsx'

interface ScreenTab<W> {
  title: string
  /** For the page that the screen shows; it is made when it is first seen. */
  make: (screen: W) => AppWidget
}

/** A screen of a few pages side by side, whose names stand in the title bar. */
export abstract class PagerTabsState<W extends AppWidget = AppWidget> extends AppWidgetStateRouteAware<W> {
  private readonly _tabs: PagerTabs

  constructor(tabs: readonly ScreenTab<W>[]) {
    super()
    this._tabs = new PagerTabs(
      tabs.map(({ title, make }) => ({ title, view: () => make(this.widget).toElement() })),
    )
  }

  override build(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    const indicator = (
      <BezierTabIndicator borderSide={{ color: 0xfff87858, width: scale(4) }} width={scale(30)} />
    )
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { title: this._tabs.bar({ indicator }) })}
      >
        {this._tabs.pages()}
      </Scaffold>
    )
  }
}
