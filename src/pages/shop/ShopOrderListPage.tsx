import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { OrderTabs } from './OrderTabs.tsx'
import { shopOrders } from './ShopOrderModel.ts'

/** The pupil's orders of study cards. The page around it has the app bar. */
export class ShopOrderListPage extends AppWidget {
  createState() {
    return new ShopOrderListPageState()
  }
}

class ShopOrderListPageState extends AppWidgetStateRouteAware<ShopOrderListPage> {
  override build(): ReactNode {
    return <OrderTabs kind={shopOrders} />
  }
}
