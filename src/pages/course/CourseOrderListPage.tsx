import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import type { OrderKind } from '@/pages/shop/Order.ts'
import { OrderTabs } from '@/pages/shop/OrderTabs.tsx'
import { PageRoute } from '@/toolkit/Route.ts'
import { CourseOrderDetailPage } from './CourseOrderDetailPage.tsx'
import { type CourseOrderModel, courseOrders } from './model/CourseOrderModel.ts'

const kind: OrderKind<CourseOrderModel> = {
  ...courseOrders,
  open: ({ navigator }, { id, amount }) =>
    navigator.push(new PageRoute(() => new CourseOrderDetailPage(id ?? '', amount).toElement())),
}

/** The pupil's orders of courses. The page around it has the app bar. */
export class CourseOrderListPage extends AppWidget {
  createState() {
    return new CourseOrderListPageState()
  }
}

class CourseOrderListPageState extends AppWidgetStateRouteAware<CourseOrderListPage> {
  override build(): ReactNode {
    return <OrderTabs kind={kind} />
  }
}
