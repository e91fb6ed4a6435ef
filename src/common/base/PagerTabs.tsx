import type { ComponentProps, ReactNode } from 'react'
import type { BehaviorSubject } from 'rxjs'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { TabScope } from '@/toolkit/TabScope.tsx'
import { useLatest } from '@/toolkit/useLatest.ts'

interface PagerTabProps {
  controller: TabController
  index: number
  children: ReactNode
}

/** A page that is kept while another tab is chosen, and knows of that. */
function PagerTab({ controller, index, children }: PagerTabProps) {
  const isChosen = useLatest(controller.selected) === index
  return (
    <KeepAliveWrapper>
      <TabScope isChosen={isChosen}>{children}</TabScope>
    </KeepAliveWrapper>
  )
}

interface Page {
  title: string
  /** It is made when it is first seen, and then kept. */
  view: () => ReactNode
}

type Look = Pick<ComponentProps<typeof TabBar>, 'indicator' | 'labelStyle'>

/** Pages side by side, and the row of their names, which stays in step with them. It belongs to the screen. */
export class PagerTabs {
  private readonly _tabController: TabController
  private readonly _pageController = new PageController()

  constructor(private readonly tabs: readonly Page[]) {
    this._tabController = new TabController(tabs.length)
  }

  /** The place of the one that is seen. */
  get selected(): BehaviorSubject<number> {
    return this._tabController.selected
  }

  bar(look?: Look): ReactNode {
    return (
      <TabBar
        {...look}
        controller={this._tabController}
        tabs={this.tabs.map(({ title }) => title)}
        onTap={index => this._changeTab(index)}
      />
    )
  }

  pages(): ReactNode {
    return BasePageView.builder(
      this._pageController,
      (_, index) => (
        <PagerTab controller={this._tabController} index={index}>
          {this.tabs[index]?.view()}
        </PagerTab>
      ),
      this.tabs.length,
      null,
      { onPageChanged: index => this._onPageChanged(index) },
    )
  }

  private _changeTab(index: number) {
    this._pageController.jumpToPage(index)
  }

  private _onPageChanged(index: number) {
    this._tabController.animateTo(index)
  }
}
