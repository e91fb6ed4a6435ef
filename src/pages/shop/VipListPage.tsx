import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import type { StudyVoucherModel } from './StudyVoucherModel.ts'
import styles from './VipListPage.module.css'

/** The pupil's study card. */
export class VipListPage extends AppWidget {
  override createState() {
    return new VipListPageState()
  }
}

class VipListPageState extends AppWidgetStateNetRequest<VipListPage> {
  private _card: StudyVoucherModel | null = null

  override initState(): void {
    super.initState()
    void this._load()
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '我的学习卡' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f6}>
        {this.widgetOfLoadDataStatus()}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    if (!this._card) return null
    const { productPhoto, productName, productShortName, productRemark, vipExpireDateOnlyDate } = this._card
    return (
      <article className={styles.card}>
        {ImageUtils.setNetWorkImage(productPhoto, { width: '100%', height: 150 })}
        <h2 className={styles.name}>{productName || productShortName}</h2>
        {productRemark && <p className={styles.remark}>{productRemark}</p>}
        {vipExpireDateOnlyDate && <p className={styles.end}>{vipExpireDateOnlyDate}到期</p>}
      </article>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('未开通学习卡')
  }

  private async _load() {
    await UserData.refreshVoucherOfLastCard()
    this.setState(() => {
      this._card = UserData.loggedUserData?.lastVoucher ?? null
      this.loadDataStatus = this._card ? 'success' : 'empty'
    })
  }
}
