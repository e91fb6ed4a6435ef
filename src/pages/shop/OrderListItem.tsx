import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { asMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { type Order, type OrderKind, OrdersChanged } from './Order.ts'
import { OrderCard } from './OrderCard.tsx'
import { shopTask } from './shopTask.ts'

/** The pupil's orders of one kind that are in one of the given states. */
export class OrderListItem<O extends Order = Order> extends AppWidget {
  constructor(
    readonly kind: OrderKind<O>,
    readonly orderStateList: readonly number[],
  ) {
    super()
  }

  createState() {
    return new _OrderListItemState<O>()
  }
}

class _OrderListItemState<O extends Order> extends PagedListState<OrderListItem<O>, O> {
  protected override readonly tellsFailedPage = true
  protected readonly emptyText = '暂无订单'

  protected override get pageSize() {
    return 20
  }

  /** Also a list behind another tab. */
  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, OrdersChanged, 'orders', ({ path }) => {
      if (path === this.widget.kind.path) this.refreshAgain()
    })
  }

  protected async fetchPage(page: number): Promise<readonly (O | null)[]> {
    const { owner: userId, pageSize } = this
    const { kind, orderStateList } = this.widget
    if (!userId) return []
    const task = shopTask(kind.path, { userId, orderStateList, page, pageSize })
    return this.rowsOf(task, json => kind.fromJson(json))
  }

  protected card(order: O) {
    const { open } = this.widget.kind
    return <OrderCard order={order} onTap={open ? () => void this._open(order) : null} />
  }

  private async _open(order: O) {
    const result = await this.widget.kind.open?.(this.context, order)
    const amount = VLMap.value(asMap(result) ?? {}, 'amountUpdated', 'double')
    if (amount !== null) {
      this.setState(() => {
        order.amount = amount
      })
    }
  }
}
