import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { shopContract } from '@/publicModel/shopContract.ts'
import type { OrderKind } from './Order.ts'
import { OrderTabs } from './OrderTabs.tsx'
import { ShopOrderModel } from './ShopOrderModel.ts'

const shopOrders: OrderKind<ShopOrderModel> = {
  path: shopContract.orders.path,
  fromJson: json => ShopOrderModel.fromJson(json),
}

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
