import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { CardEnd } from './CardEnd.tsx'
import styles from './VipListPage.module.css'
import { VipQueryPage } from './VipQueryPage.tsx'

/** The pupil's study card, and the way to a new one. */
export class VipListPage extends AppWidget {
  override createState() {
    return new VipListPageState()
  }
}

const loggedUserId = () => UserData.loggedUserData?.id ?? null

class VipListPageState extends AppWidgetStateNetRequest<VipListPage> {
  /** The pupil may have bought one. */
  protected override readonly loadsOnWayBack = true
  private _card = UserData.loggedUserData?.lastVoucher ?? null
  /** Whose card it is. */
  private _userId = loggedUserId()

  override initState(): void {
    super.initState()
    void this._load()
  }

  protected override loadAgain(): void {
    void this._load()
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if (loggedUserId() === this._userId) return false
    this._userId = loggedUserId()
    this._card = user?.lastVoucher ?? null
    void this._load()
    return true
  }

  override build(): ReactNode {
    const { context, loadDataStatus, _card: card } = this
    const buy = () => void new VipQueryPage().beingPush(context)
    const bottomBar = (card || loadDataStatus === 'empty') && (
      <footer className={styles.bar}>
        <AppCommonButton text={card ? '立即续费 ›' : '立即开通 ›'} upColor={0xfff87858} onTap={buy} />
      </footer>
    )
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(context, { titleText: '我的学习卡' })}
        bottomBar={bottomBar}
        background={0xfff6f6f6}
      >
        {card ? this.widgetOfContent() : this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    const card = this._card
    if (!card) return null
    const { productPhoto, productName, productShortName, productRemark, expireStatus } = card
    const photo = ImageUtils.fill(productPhoto, 'assets/images/shop/study_card.png')
    return (
      <div className={styles.page}>
        <article className={styles.card}>
          <div className={`${styles.photo} ${expireStatus === false ? '' : styles.over}`}>{photo}</div>
          <h2 className={styles.name}>{productName || productShortName}</h2>
          {productRemark && <p className={styles.remark}>{productRemark}</p>}
          <CardEnd card={card} />
        </article>
      </div>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('未开通学习卡')
  }

  private async _load() {
    const userId = this._userId
    const answer = userId ? await UserData.askForLastCard() : { card: null }
    if (userId !== this._userId) return
    this.setState(() => {
      if (answer) this._card = answer.card
      this.loadDataStatus = answer ? 'empty' : 'failure'
    })
  }
}
