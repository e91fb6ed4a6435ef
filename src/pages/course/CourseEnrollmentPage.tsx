import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { NoTasks } from '@/pages/home/task/NoTasks.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

/** Enrolment in one course. Opened by the host at the start, it has nothing below to go back to. */
export class CourseEnrollmentPage extends AppWidget {
  constructor(
    readonly courseId: string,
    readonly openedByHost = false,
    readonly onBack: () => void = () => {},
  ) {
    super()
  }

  createState() {
    return new _CourseEnrollmentPageState()
  }
}

class _CourseEnrollmentPageState extends AppWidgetStateRouteAware<CourseEnrollmentPage> {
  private readonly _back = () => {
    if (this.widget.openedByHost) this.widget.onBack()
    else this.vlPop()
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: '课程报名',
      onPressed: this._back,
    })
    const leave = () => {
      this._back()
      return false
    }
    return (
      <VLWillPopScope onWillPop={leave}>
        <Scaffold appBar={appBar}>
          <NoTasks picture="assets/images/public/coming_soon.png" text="敬请期待" />
        </Scaffold>
      </VLWillPopScope>
    )
  }
}
