import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { copyAndTell } from '@/common/utils/copyAndTell.ts'
import { openHostPage } from '@/common/utils/openHostPage.ts'
import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { ItemText } from '@/common/widgets/ItemText.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { NativePage } from '@/platform/hostContract.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { AccountSetting_ChangeProfilePhotoPage } from './AccountSetting_ChangeProfilePhotoPage.tsx'
import styles from './AccountSettingPage.module.css'
import { AccountSwitchPage } from './AccountSwitchPage.tsx'
import { CardColumn } from './widgets/CardColumn.tsx'

/** What is known of the pupil's account, and the ways to change it. */
export class AccountSettingPage extends AppWidget {
  createState() {
    return new AccountSettingPageState()
  }
}

const filled = (text: string | null | undefined, otherwise: string) =>
  VLString.isNotEmpty(text) ? text : otherwise

class AccountSettingPageState extends AppWidgetStateRouteAware<AccountSettingPage> {
  protected override readonly pageName = PageName.myAccount

  private _openHostPage(page: NativePage) {
    void openHostPage(this.context, page)
  }

  private _forPupil(action: (user: UserData) => void) {
    return () => {
      const user = UserData.loggedUserData
      if (!this.isNotLoggedInAndShowMessage(this.context, { user }) && user) action(user)
    }
  }

  private readonly _changePhoto = this._forPupil(
    user => void new AccountSetting_ChangeProfilePhotoPage(user).beingPush(this.context),
  )

  private readonly _bindExamNumber = this._forPupil(() => {
    this.printLog('点击=>考号')
    this._openHostPage('exam.bindNum')
  })

  private readonly _changeSchool = this._forPupil(({ clazzId, allowChangeSchool }) => {
    if (VLString.isNotEmpty(clazzId)) this.showMessageDialog('已经加入班级，不能更改所在学校信息')
    else if (allowChangeSchool) this._openHostPage('account.changeSchool')
    else this.showMessageDialog('一年只能更改一次学校，现在还不能更改')
  })

  private readonly _changeClass = this._forPupil(({ clazzId }) => {
    this.printLog('点击=>班级')
    const join = () => this._openHostPage('account.joinClazz')
    if (!VLString.isNotEmpty(clazzId)) join()
    else this.showMessageDialog('一年只能更换一次班级！是否确定加入新的班级？', { confirmCallback: join })
  })

  private readonly _changeLocation = this._forPupil(() => {
    this.printLog('点击=>地区')
    this._openHostPage('account.gradeAndLocation')
  })

  private readonly _changePassword = this._forPupil(({ phone }) => {
    this.printLog('修改密码')
    if (VLString.isNotEmpty(phone)) return this._openHostPage('account.changePassword')
    this.showMessageDialog('当前账号未绑定手机号，暂时无法修改密码', {
      confirmText: '立即绑定',
      confirmCallback: () => this._openHostPage('account.bindPhone'),
    })
  })

  private readonly _changePhone = this._forPupil(({ phone }) =>
    this._openHostPage(VLString.isNotEmpty(phone) ? 'account.changePhone' : 'account.bindPhone'),
  )

  override build(): ReactNode {
    const user = UserData.loggedUserData
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '我的账号' })}
        background={0xfff6f6f9}
      >
        <CardColumn>
          <section className={styles.card}>
            <div className={styles.photo}>
              头像
              <button type="button" aria-label="更换头像" onClick={this._changePhoto}>
                <HeadPhoto url={user?.head} />
              </button>
              <img src="assets/images/icon_right_gray_18.png" alt="" />
            </div>
            <ItemText
              text="姓名"
              content={user?.shownName ?? null}
              hasIcon={false}
              onTap={this._forPupil(() => {})}
            />
            {this.buildAccountItem(user)}
            <ItemText text="考号" content={filled(user?.examineNum, '未绑定')} onTap={this._bindExamNumber} />
            <ItemText
              text="学校"
              content={filled(user?.schoolName, '未加入学校')}
              onTap={this._changeSchool}
            />
            <ItemText text="班级" content={filled(user?.className, '未加入班级')} onTap={this._changeClass} />
            <ItemText text="地区" content={user?.location ?? ''} onTap={this._changeLocation} />
          </section>
          <section className={styles.card}>
            <ItemText text="修改密码" onTap={this._changePassword} />
            <ItemText text="手机号" content={filled(user?.phone, '未绑定手机号')} onTap={this._changePhone} />
          </section>
          <section className={styles.card}>
            <ItemText text="账号切换" onTap={() => void new AccountSwitchPage().beingPush(this.context)} />
          </section>
        </CardColumn>
      </Scaffold>
    )
  }

  buildAccountItem(user: UserData | null): ReactNode {
    const account = user?.loginAccount ?? ''
    return (
      <div className={styles.account}>
        账号
        <span>{account}</span>
        <button type="button" aria-label="复制账号" onClick={() => void copyAndTell(account)}>
          <img src="assets/images/public/icon_copy_black.png" alt="" />
        </button>
      </div>
    )
  }
}
