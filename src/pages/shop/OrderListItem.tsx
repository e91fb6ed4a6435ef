import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { VLRefreshController } from '@/common/widgets/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/VLRefresher.tsx'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import type { Order, OrderKind } from './Order.ts'
import { OrderCard } from './OrderCard.tsx'
import styles from './OrderListItem.module.css'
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

const loggedUserId = () => UserData.loggedUserData?.id ?? null

class _OrderListItemState<O extends Order> extends VLRefresher(AppWidgetStateNetRequest)<OrderListItem<O>> {
  private _orders: O[] = []
  private _page = 1
  private readonly _pageSize = 20
  /** How many orders the server has. */
  private _total = 0
  /** Whose orders these are. */
  private _userId: string | null = null

  override userDataChangedHandle(user: UserData | null): boolean {
    if ((user?.id ?? null) !== this._userId) this.refreshController.requestRefresh()
    return false
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await this._requestData(1)
    controller.refreshCompleted()
    if (this._orders.length > 0 && this._orders.length >= this._total) controller.loadNoData()
  }

  override async vlOnLoadWhenPullUp(controller: VLRefreshController) {
    if (!(await this._requestData(this._page + 1))) controller.loadFailed()
    else if (this._orders.length < this._total) controller.loadComplete()
    else controller.loadNoData()
  }

  override build(): ReactNode {
    const retry = () => this.refreshController.requestRefresh()
    return this.vlRefresher(this.widgetOfLoadDataStatus({ onTapTry: retry }), {
      enablePullUp: this._orders.length > 0,
    })
  }

  /** The refresh shows its own sign. */
  override widgetOfLoading(): ReactNode {
    return null
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无订单')
  }

  override widgetOfContent(): ReactNode {
    const { open } = this.widget.kind
    return (
      <div className={styles.list}>
        <ListView
          itemCount={this._orders.length}
          gap={ScaleEdgeInset.vlSetWidth(12)}
          itemBuilder={index => {
            const order = this._orders[index]
            return order && <OrderCard order={order} onTap={open ? () => void this._open(order) : null} />
          }}
        />
      </div>
    )
  }

  /** Answers whether the page is there. After a failure the orders stay as they were. */
  private async _requestData(page: number): Promise<boolean> {
    const { kind, orderStateList } = this.widget
    const userId = loggedUserId()
    const before = this._orders
    this._userId = userId
    try {
      const data = userId
        ? await this._fetch({ userId, orderStateList, page, pageSize: this._pageSize })
        : { total: 0, pageContents: [] }
      if (userId !== loggedUserId()) return page === 1 && this._requestData(1)
      // A refresh has meanwhile replaced the orders that this page would follow.
      if (page > 1 && before !== this._orders) return true
      const orders = (VLMap.value(data, 'pageContents', 'list') ?? [])
        .filter(each => each !== null)
        .map(each => kind.fromJson(each))
      this._total = Math.trunc(VLMap.value(data, 'total', 'double') ?? 0)
      this._page = page
      this._orders = page === 1 ? orders : [...before, ...orders]
      this._show(this._orders.length > 0 ? 'success' : 'empty')
      return true
    } catch (error) {
      this.showLoadFailure(error, { hasContent: this._orders.length > 0 })
      return false
    }
  }

  private async _fetch(body: JsonMap): Promise<JsonMap> {
    const { data } = await this.postTask(shopTask(this.widget.kind.path, body), { returnSuccessOnly: true })
    return asMap(data) ?? {}
  }

  private _show(status: typeof this.loadDataStatus) {
    this.setState(() => {
      this.loadDataStatus = status
    })
  }

  private async _open(order: O) {
    const result = await this.widget.kind.open?.(this.context, order)
    if (result === true) {
      this.refreshController.requestRefresh()
      return
    }
    const amount = VLMap.value(asMap(result) ?? {}, 'amountUpdated', 'double')
    if (amount !== null) {
      this.setState(() => {
        order.amount = amount
      })
    }
  }
}
