import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PupilRoutes } from '@/common/base/PupilRoutes.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AddAccountSuccess } from '@/common/events/AddAccountSuccess.ts'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { revealPassword } from '@/common/utils/protectPassword.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { StoredUser } from '@/publicModel/StoredUser.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './AccountSwitchPage.module.css'
import { AccountCache } from './cache/AccountCache.ts'
import type { AccountModel } from './cache/AccountModel.ts'
import rowStyles from './widgets/AccountRow.module.css'
import { AccountRow } from './widgets/AccountRow.tsx'
import { CardColumn } from './widgets/CardColumn.tsx'

/** The accounts that have logged in on this phone. A tap changes to one. */
export class AccountSwitchPage extends AppWidget {
  createState() {
    return new AccountSwitchPageState()
  }
}

const mostAccounts = 5
const firstScreen = { pageNames: ['/'] }

export class AccountSwitchPageState extends AppWidgetStateNetRequest<AccountSwitchPage> {
  private _accounts: readonly AccountModel[] = []
  private _isSwitching = false

  override initState(): void {
    super.initState()
    // It has to outlive the pupil who has opened it.
    if (this.context.route) PupilRoutes.release(this.context.route)
    void this._getAccounts()
    vlAddEventBusListen(this, AddAccountSuccess, 'addAccount', () => this.vlPop(firstScreen))
  }

  private readonly _getAccounts = async () => {
    try {
      const accounts = await AccountCache.shared.getAccounts()
      this.setState(() => {
        this._accounts = accounts ?? []
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private _remove(account: AccountModel) {
    const remove = () => {
      this.setState(() => {
        this._accounts = this._accounts.filter(each => each !== account)
      })
      AccountCache.shared.updateCaches(this._accounts).catch(error => {
        this.tellFailure(error, '删除失败，请重试')
        void this._getAccounts()
      })
    }
    this.showMessageDialog('确定要删除该账号吗', { confirmCallback: remove })
  }

  private readonly _tapAddAccount = () => {
    if (this._accounts.length < mostAccounts) void VLMethodChannel.shared.login()
    else this.showMessageDialogSingle('一台设置最多只能添加5个账号，请长按其它账号删除后再添加')
  }

  private async _tapChangeLogin(user: UserData) {
    if (this._isSwitching || user.id === UserData.loggedUserData?.id) return
    this._isSwitching = true
    try {
      await GlobalLoading.during(this._changeTo(user))
    } catch (error) {
      this.tellFailure(error)
    } finally {
      this._isSwitching = false
    }
  }

  private async _changeTo({ loginAccount, passWord }: UserData) {
    if (!VLString.isNotEmpty(passWord)) return this.toast('密码不能为空')
    const password = await revealPassword(passWord)
    if (!password) return this.toast('密码读取失败，请重试或重新添加该账号')
    const mac = VLAppContext.shared.requestPublicHeaders?.udid ?? null
    const data = { loginAccount, password, mac }
    const task = new VLDioRequestTask({ path: '/user/login/account', data, bodyMode: 1, showLoading: false })
    const reply = await this.postTask(task, { returnSuccessOnly: true })
    if (!this.mounted) return
    const user = UserData.fromJson(asMap(reply.data)?.userInfo)
    if (user && !VLString.isNotEmpty(user.passWord)) user.passWord = passWord
    // First of all the host: it would go on with the former pupil, and bring them back.
    if (!user || !(await StoredUser.write(user.toJson()))) return this.toast('账号切换失败，请重试')
    UserData.refreshLoggedUserData(user)
    void UserData.refreshVoucherOfLastCard(user)
    new LoginSuccess().fireEvent()
    void VLMethodChannel.shared.userDataChanged()
    this.vlPop(firstScreen)
  }

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '账号切换' })}
        background={0xfff6f6f9}
      >
        {this.loadDataStatus === 'failure'
          ? this.widgetOfLoadError(() => void this._getAccounts())
          : this.widgetOfContent()}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <CardColumn>
        {this._accounts.map(account => this._widgetOfAccount(account))}
        {this._widgetOfAdd()}
      </CardColumn>
    )
  }

  private _widgetOfAccount(account: AccountModel): ReactNode {
    const { userData: user } = account
    return (
      user && (
        <AccountRow
          key={user.id}
          user={user}
          isCurrent={user.id === UserData.loggedUserData?.id}
          onTap={() => void this._tapChangeLogin(user)}
          onLongPress={() => this._remove(account)}
        />
      )
    )
  }

  private _widgetOfAdd(): ReactNode {
    return (
      <button type="button" className={`${rowStyles.row} ${styles.add}`} onClick={this._tapAddAccount}>
        <img src="assets/images/profile/账号切换_添加.png" alt="" />
        添加孩子账号
      </button>
    )
  }
}
