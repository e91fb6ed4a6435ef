import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import type { StudentGrade } from '@/pages/course/model/StudentGrade.ts'
import { showGradeSelector } from '@/pages/course/showGradeSelector.tsx'
import { asMap, mapsIn } from '@/platform/json.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import type { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { shopContract } from '@/publicModel/shopContract.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { PageRoute } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { CardEnd } from './CardEnd.tsx'
import { OrderShareDialog } from './OrderShareDialog.tsx'
import { orderOnce } from './orderOnce.ts'
import { ProductChoice } from './ProductChoice.tsx'
import { type ShopOrderModel, shopOrders } from './ShopOrderModel.ts'
import { ShopProduct } from './ShopProduct.ts'
import { shopTask } from './shopTask.ts'
import styles from './VipQueryPage.module.css'

/** The study cards on offer. A pupil orders one, and a parent pays for it. */
export class VipQueryPage extends AppWidget {
  createState() {
    return new VipQueryPageState()
  }
}

const { products, createOrder } = shopContract

class VipQueryPageState extends AppWidgetStateNetRequest<VipQueryPage> {
  private _products: ShopProduct[] = []
  private _chosen: ShopProduct | null = null
  private _isOrdering = false
  /** The pupil has left for WeChat to send the payment link. */
  private _hasShared = false
  private _userId: string | null = null

  override initState(): void {
    super.initState()
    void this._load()
  }

  protected override loadAgain(): void {
    if (this._hasShared) void this._showOrders()
    else if (this.loadDataStatus === 'failure') void this._load()
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if ((user?.id ?? null) !== this._userId) void this._load()
    return true
  }

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: 'VELMO英语会员' })}
        bottomBar={this.loadDataStatus === 'success' && this._buildOrderBar()}
        background={0xfff6f6f6}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    const choose = (product: ShopProduct) => {
      this.setState(() => {
        this._chosen = product
      })
    }
    return (
      <div className={styles.page}>
        {this._buildHeader()}
        <div role="radiogroup" aria-label="学习卡" className={styles.products}>
          {this._products.map(product => (
            <ProductChoice
              key={product.id}
              product={product}
              isChosen={product === this._chosen}
              onTap={() => choose(product)}
            />
          ))}
        </div>
      </div>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无可购买的学习卡')
  }

  private get _card() {
    return UserData.loggedUserData?.lastVoucher ?? null
  }

  private _buildHeader(): ReactNode {
    const card = this._card
    return (
      <header className={styles.header}>
        <h2>{card ? card.productShortName || card.productName : '开通VELMO英语会员'}</h2>
        {card ? <CardEnd card={card} /> : '解锁专属学习资源'}
      </header>
    )
  }

  private _buildOrderBar(): ReactNode {
    const price = this._chosen?.price ?? null
    return (
      <footer className={styles.bar}>
        <p className={styles.note}>订单需要由家长确认并完成后续支付操作。</p>
        <div className={styles.order}>
          <span className={price === null ? styles.hint : styles.price}>
            {price === null ? '请选择学习卡' : FormatUtil.formatPrice(price)}
          </span>
          <AppCommonButton
            text={this._card ? '立即续费' : '立即开通'}
            upColor={0xfff87858}
            enable={price !== null}
            onTap={() => void this._order()}
          />
        </div>
      </footer>
    )
  }

  private async _load() {
    const userId = UserData.loggedUserData?.id ?? null
    this._userId = userId
    // Nobody is to buy anew what a parent has paid, also when the question was lost on the return to the app.
    void UserData.askForLastCard()
    try {
      const task = shopTask(products.path, products.body(userId), { showLoading: true })
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      if (userId !== this._userId) return
      const all = mapsIn(data).map(each => ShopProduct.fromJson(each))
      this.setState(() => {
        this._products = all.filter(each => each.isForSale)
        this._chosen = null
        this.loadDataStatus = this._products.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      if (userId === this._userId) this.showLoadFailure(error, { hasContent: false })
    }
  }

  /** One order at a time, however often the pupil taps. */
  private async _order() {
    const product = this._chosen
    const { context } = this
    if (!product || this._isOrdering || this.isNotLoggedInAndShowMessage(context)) return
    this._isOrdering = true
    const before = this._card
    const grade = await showGradeSelector(context)
    // The pupil may have been logged out meanwhile.
    const isWanted = grade !== null && !this.isNotLoggedInAndShowMessage(context)
    const orderId = isWanted ? await this._createOrder(product, grade, before) : null
    this._isOrdering = false
    if (!orderId || !context.route?.isActive) return
    OrderShareDialog.showOrderShareDialog(context, orderId, {
      onWechatShareLaunched: () => {
        this._hasShared = true
      },
    })
  }

  /** Whether a parent has paid an earlier order since the pupil began with this one. */
  private async _isPaidSince(before: StudyVoucherModel | null): Promise<boolean> {
    await UserData.askForLastCard(UserData.loggedUserData, { isShared: false })
    const { _card: card } = this
    return card?.expireStatus === false && card.vipExpireDateOnlyDate !== before?.vipExpireDateOnlyDate
  }

  /** Null when there is no order; the pupil then knows why. */
  private async _createOrder(
    { id, price }: ShopProduct,
    grade: StudentGrade,
    before: StudyVoucherModel | null,
  ): Promise<string | null> {
    const { context } = this
    const userId = UserData.loggedUserData?.id ?? ''
    const productId = id ?? ''
    const gradeId = Number(grade.id)
    const isSame = (order: ShopOrderModel) => order.productId === productId && order.gradeId === gradeId
    const create = shopTask(createOrder.path, createOrder.body(userId, productId, gradeId))
    const readId = (data: unknown) => String(asMap(data)?.[createOrder.orderIdKey] ?? '')
    const release = GlobalLoading.show()
    try {
      if (await this._isPaidSince(before)) {
        await this._showOrders()
        return null
      }
      // A session that has ended at the question has told so, and would tell again at the order.
      if (UserData.loggedUserData?.id !== userId) return null
      const orderId = await orderOnce(this, shopOrders, { userId, price, isSame, create, readId })
      if (orderId) return orderId
    } catch (error) {
      if (error instanceof ApiError && error.isTold) return null
    } finally {
      release()
    }
    // Who leaves meanwhile cancels the request, which is no failure.
    if (context.route?.isActive) this.toast('生成订单失败，请稍后重试')
    return null
  }

  /** In place of this page: what can be done here is done. */
  private async _showOrders() {
    this._hasShared = false
    const loaded = await loadCode(() => import('@/pages/profile/MyOrderListPage.tsx'))
    if (!loaded || !this.mounted) return
    const { navigator, route } = this.context
    const below = navigator.routes.findLast((_, index, routes) => routes[index + 1] === route)
    const orders = new PageRoute(() => new loaded.MyOrderListPage().toElement())
    void navigator.pushAndRemoveUntil(orders, each => each === below)
  }
}
