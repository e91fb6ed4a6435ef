import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { KeepAliveTabs } from '@/toolkit/KeepAliveTabs.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { CourseTaskListPage } from './course/CourseTaskListPage.tsx'
import { ExamOnlinePage } from './exam/ExamOnlinePage.tsx'
import { TaskBagListPage } from './TaskBagListPage.tsx'

const labels = ['我的作业', '我的课程', '线上模考']

/** The whole lists of homework, course tasks and mock exams, in this order. */
export class MoreTaskPage extends AppWidget {
  constructor(readonly initialIndex = 0) {
    super()
  }

  createState() {
    return new MoreTaskPageState()
  }
}

class MoreTaskPageState extends AppWidgetStateRouteAware<MoreTaskPage> {
  private readonly _lists = [new TaskBagListPage(), new CourseTaskListPage(), new ExamOnlinePage()].map(
    each => each.toElement(),
  )
  private _tabController = new TabController(labels.length)

  override initState(): void {
    super.initState()
    this._tabController = new TabController(labels.length, { initialIndex: this.widget.initialIndex })
  }

  override build(): ReactNode {
    const [width, thickness] = [24, 8].map(ScaleEdgeInset.vlSetWidth)
    const title = (
      <TabBar
        controller={this._tabController}
        tabs={labels}
        onTap={() => this.setState()}
        indicator={
          <BezierTabIndicator borderSide={{ color: 0xfff87858, width: thickness ?? 0 }} width={width ?? 0} />
        }
      />
    )
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { title })} background={0xfff6f6f9}>
        <KeepAliveTabs current={this._tabController.index} pages={this._lists} />
      </Scaffold>
    )
  }
}
