import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { type HomeworkItem, isOpenNow } from '@/common/run/itemRequests.ts'
import { ButtonBar, ColouredButton } from '@/common/widgets/ButtonBar.tsx'
import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ReportChannel } from './ReportChannel.ts'
import { ReportPageState } from './ReportPageState.tsx'
import { WebReportPage } from './WebReportPage.ts'

type Action = () => void
type ActionOfScreen = (context: BuildContext) => void

interface ReportWebViewPageOptions {
  canRedo?: boolean
  /** That is done. The server knows whether it is open again. */
  item?: HomeworkItem
  /** Runs after "再做一次" has closed the page. */
  onTapAgain?: Action | null
  onTapCheckAnswer?: ActionOfScreen | null
  onTapRedo?: ActionOfScreen | null
  /** Shows the bar "退出" / "再做一次". */
  showAgain?: boolean
  /** Shows the bar "查看解析" / "重新作答". */
  showParseAndAgain?: boolean
  /** Checks the pupil's study card first. */
  showVipDialog?: boolean
}

/** A report whose words explain themselves, and under which the pupil can go on: leave, do it again, look at the answers. */
export class ReportWebViewPage extends WebReportPage {
  constructor(
    moduleKey: ModuleKey,
    readonly onShare: ActionOfScreen | null,
    readonly title: string,
    url: string,
    readonly options: ReportWebViewPageOptions = {},
  ) {
    super(url, { moduleKey })
    this.addJSChannel(new ReportChannel(moduleKey))
  }

  override createState() {
    return new ReportWebViewPageState()
  }
}

const green = 0xff1dc060
const grey = 0xffc8cbd0

class ReportWebViewPageState extends ReportPageState<ReportWebViewPage> {
  private canRedo = true

  override initState(): void {
    super.initState()
    this.canRedo = this.widget.options.canRedo ?? true
    if (this.widget.options.showVipDialog) this._checkCard()
  }

  override widgetOfContent(): ReactNode {
    const { title, onShare, options } = this.widget
    const { showAgain, showParseAndAgain, onTapCheckAnswer, onTapRedo } = options
    const colour = this.canRedo ? green : grey
    const bottomBar = (
      <>
        {showAgain && (
          <ButtonBar>
            <AppCommonButton buttonStyle="cancel" text="退出" onTap={() => this.vlPop()} />
            <ColouredButton text="再做一次" color={colour} onTap={() => void this._ifOpen(this._again)} />
          </ButtonBar>
        )}
        {showParseAndAgain && (
          <ButtonBar>
            <AppCommonButton
              buttonStyle="cancel"
              text="查看解析"
              onTap={() => onTapCheckAnswer?.(this.context)}
            />
            <ColouredButton
              text="重新作答"
              color={colour}
              onTap={() => void this._ifOpen(() => onTapRedo?.(this.context))}
            />
          </ButtonBar>
        )}
      </>
    )
    const share = onShare && (() => onShare(this.context))
    return this.widgetOfReport(this.widget.url, { titleText: title, onShare: share, bottomBar })
  }

  private async _ifOpen(goOn: Action) {
    const { item } = this.widget.options
    try {
      if (!this.canRedo && item) this.canRedo = await isOpenNow(this, item)
      this.setState()
    } catch (error) {
      this.tellFailure(error)
      return
    }
    if (this.canRedo) goOn()
    else this.toast('当前作业不允许重复作答哦~')
  }

  private readonly _again = () => {
    this.vlPop()
    this.widget.options.onTapAgain?.()
  }

  private _checkCard() {
    const { navigator } = this.context
    const toCards = () => {
      this.vlPop()
      void openVipListPage({ navigator, route: navigator.current })
    }
    VipUtils.vipExpire(this.context, UserData.loggedUserData?.lastVoucher ?? null, toCards, {
      cancelCallback: () => this.vlPop(),
      onWillPop: false,
    })
  }
}
