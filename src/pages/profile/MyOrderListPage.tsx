import { AppWidget } from '@/common/base/AppWidget.ts'
import { PagerTabsState } from '@/common/base/PagerTabsState.tsx'
import { CourseOrderListPage } from '@/pages/course/CourseOrderListPage.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { ShopOrderListPage } from '@/pages/shop/ShopOrderListPage.tsx'

/** The pupil's orders: study cards on the first page, courses on the second. */
export class MyOrderListPage extends AppWidget {
  createState() {
    return new MyOrderListPagePageState()
  }
}

class MyOrderListPagePageState extends PagerTabsState {
  protected override readonly pageName = PageName.myDubWork

  constructor() {
    super([
      { title: '会员', make: () => new ShopOrderListPage() },
      { title: '课程', make: () => new CourseOrderListPage() },
    ])
  }
}
