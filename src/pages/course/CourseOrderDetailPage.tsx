import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import { CommonAppBar } from '@/common/widgets/CommonAppBar.tsx'
import { OrdersChanged } from '@/pages/shop/Order.ts'
import { OrderShareDialog } from '@/pages/shop/OrderShareDialog.tsx'
import { OrderStateTag } from '@/pages/shop/OrderStateTag.tsx'
import { orderTimeText } from '@/pages/shop/orderTimeText.ts'
import { shopTask } from '@/pages/shop/shopTask.ts'
import { asMap } from '@/platform/json.ts'
import { decimalText } from '@/plugins/base_kit/base/utils/decimalText.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './CourseOrderDetailPage.module.css'
import { CourseOrderDetailsModel } from './model/CourseOrderDetailsModel.ts'
import { courseOrders } from './model/CourseOrderModel.ts'

/**
 * One order of a course. It closes with true once the order is cancelled, and with {amountUpdated} when its
 * amount is no longer the one that the list has shown.
 */
export class CourseOrderDetailPage extends AppWidget {
  constructor(
    readonly orderId: string,
    readonly initialAmount: number | null = null,
  ) {
    super()
  }

  createState() {
    return new CourseOrderDetailPageState()
  }
}

const unpaid = '未支付'

class CourseOrderDetailPageState extends AppWidgetStateNetRequest<CourseOrderDetailPage> {
  private _orderDetail: CourseOrderDetailsModel | null = null

  override initState(): void {
    super.initState()
    void this._loadOrderDetail()
  }

  protected override loadAgain(): void {
    void this._loadOrderDetail()
  }

  override build(): ReactNode {
    const leave = () => {
      this._popWithAmountSyncIfNeeded(this.widget.initialAmount)
      return false
    }
    return (
      <VLWillPopScope onWillPop={leave}>
        <Scaffold appBar={new CommonAppBar('订单详情', leave).toElement()} background={0xfff6f6f9}>
          {this.widgetOfLoadDataStatus({ onTapTry: () => void this._loadOrderDetail() })}
        </Scaffold>
      </VLWillPopScope>
    )
  }

  override widgetOfContent(): ReactNode {
    const order = this._orderDetail
    if (!order) return null
    return (
      <div className={styles.page}>
        <div className={styles.cards}>
          {this._buildGoodsInfo(order)}
          {this._buildOrderInfo(order)}
        </div>
        {order.isUnpaid && this._buildBottomButtons()}
      </div>
    )
  }

  private _buildGoodsInfo({ coverUrl, appCourseName, amount }: CourseOrderDetailsModel): ReactNode {
    const price = amount ?? 0
    return (
      <section className={styles.card}>
        <h2 className={styles.heading}>商品信息</h2>
        <div className={styles.goods}>
          <div className={styles.cover}>
            {ImageUtils.setNetWorkImage(coverUrl, { width: '100%', height: '100%', fit: 'contain' })}
          </div>
          <div className={styles.course}>
            <h3 className={styles.name}>{appCourseName}</h3>
            <p className={styles.line}>
              <span className={styles.price}>¥{decimalText(price)}</span>
              x1
            </p>
          </div>
        </div>
      </section>
    )
  }

  private _buildOrderInfo(order: CourseOrderDetailsModel): ReactNode {
    const { isPaid, isUnpaid, paymentType, payAt } = order
    const amount = FormatUtil.formatPrice(order.amount ?? 0)
    const color = isUnpaid ? styles.unpaid : undefined
    return (
      <section className={styles.card}>
        <header className={styles.line}>
          <div className={styles.order}>
            订单编号：{order.orderSequence}
            <time>{order.createAt}</time>
          </div>
          <OrderStateTag state={order.orderState} />
        </header>
        <dl className={styles.rows}>
          {this._buildInfoRow('学校班级', order.buildLocationInfo)}
          {isPaid && this._buildInfoRow('交易单号', order.paymentTradeNo)}
          {isPaid && this._buildInfoRow('商户单号', order.tradeNo)}
          {this._buildInfoRow('支付方式', isPaid ? paymentType : unpaid, color)}
          {this._buildInfoRow('支付时间', isPaid ? orderTimeText(payAt) : unpaid, color)}
        </dl>
        <dl className={styles.rows}>{this._buildInfoRow('商品金额', amount)}</dl>
        <p className={styles.line}>
          <small>共计1件商品，{isPaid ? '实付金额' : '需支付'}</small>
          <strong className={styles.total}>{amount}</strong>
        </p>
      </section>
    )
  }

  private _buildInfoRow(label: string, value: string | null, className?: string): ReactNode {
    return (
      <div className={styles.line}>
        <dt>{label}</dt>
        <dd className={className}>{value}</dd>
      </div>
    )
  }

  private _buildBottomButtons(): ReactNode {
    return (
      <footer className={styles.buttons}>
        <button type="button" className={styles.cancel} onClick={() => this._showCancelDialog()}>
          取消订单
        </button>
        <button type="button" className={styles.submit} onClick={() => this._showShareDialog()}>
          提交订单
        </button>
      </footer>
    )
  }

  private async _fetchOrderDetail({ showLoading = false } = {}): Promise<CourseOrderDetailsModel | null> {
    const body = { orderId: this.widget.orderId }
    const task = shopTask('/apiv2/shop/appCourseOrder/getOrderDetail', body, { showLoading })
    const data = asMap((await this.postTask(task, { returnSuccessOnly: true })).data)
    return data && CourseOrderDetailsModel.fromJson(data)
  }

  private async _loadOrderDetail() {
    try {
      const order = await this._fetchOrderDetail()
      this.setState(() => {
        this._orderDetail = order
        this.loadDataStatus = order ? 'success' : 'failure'
      })
    } catch (error) {
      // An order that is there stays, and loads again on the next way back.
      if (this._orderDetail) this.isOutdated = true
      else {
        this.tellFailure(error, '加载订单详情失败')
        this.showLoadFailure(error, { hasContent: false })
      }
    }
  }

  private _showShareDialog() {
    OrderShareDialog.showOrderShareDialog(this.context, this.widget.orderId, { router: 'course-order' })
  }

  private _showCancelDialog() {
    this.showMessageDialog('是否取消订单', { confirmCallback: () => void this._cancelOrder() })
  }

  private async _cancelOrder() {
    const body = { orderId: this.widget.orderId, userId: UserData.loggedUserData?.id ?? null }
    const task = shopTask('/apiv2/shop/appCourseOrder/cancel', body, {
      showLoading: true,
      outlivesScreen: true,
    })
    const { navigator, route } = this.context
    try {
      await this.postTask(task, { returnSuccessOnly: true })
      this.toast('取消订单成功')
      if (route) navigator.removeRoute(route, true)
    } catch (error) {
      await this._showWhatBecameOfIt(error)
    }
    EnentBusUtils.eventBus.fire(new OrdersChanged(courseOrders.path))
  }

  /** The server may have cancelled the order although its answer was lost. Whoever is logged out meanwhile knows it. */
  private async _showWhatBecameOfIt(error: unknown) {
    if (!this.isOpen || !UserData.loggedUserData) return
    const order = await this._fetchOrderDetail({ showLoading: true }).catch(() => null)
    if (!this.isOpen) return
    this.setState(() => {
      this._orderDetail = order ?? this._orderDetail
    })
    if (order?.isCancelled) this.toast('取消订单成功')
    else this.tellFailure(error, '取消订单失败')
  }

  private _popWithAmountSyncIfNeeded(initialAmount: number | null) {
    const amount = this._orderDetail?.amount ?? null
    const hasChanged = amount !== null && amount !== initialAmount
    this.context.navigator.pop(hasChanged ? { amountUpdated: amount } : null)
  }
}
