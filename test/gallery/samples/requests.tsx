import { hostEvents } from '@/app/hostEvents.ts'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const logIn = (password: string) =>
  new VLDioRequestTask({
    path: '/user/login/account',
    bodyMode: 1,
    data: { loginAccount: 'linxiaoyu', password, mac: null },
    showLoading: false,
  })

const card = (showLoading: boolean, catchError = false) =>
  new VLDioRequestTask({
    path: '/apiv2/student/home/getNoticeContent',
    data: { userId: UserData.loggedUserData?.id, schoolId: null },
    showLoading,
    catchError,
  })

/** Sends requests and shows what comes of them. */
class RequestPage extends AppWidget {
  createState() {
    return new RequestPageState()
  }
}

class RequestPageState extends AppWidgetStateNetRequest<RequestPage> {
  private outcomes: string[] = []

  override initState() {
    super.initState()
    const { navigator } = this.context
    VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
    void UserData.refreshFromNative().then(user => this.add(`pupil: ${user?.realName ?? 'nobody'}`))
  }

  private add(text: string) {
    this.setState(() => this.outcomes.push(text))
  }

  private async send(name: string, task: VLDioRequestTask) {
    try {
      const { state, error } = await this.postTask(task)
      this.add(`${name}: ${state ?? error}`)
    } catch (error) {
      ReportManager.getInstance().handleRequestError('home', error)
      this.add(`${name}: ${error}`)
      // Outlives the screen, unlike its state.
      FlutterVLBaseMCPlugin.shared.toast(`${name}: ${error}`).catch(() => {})
    }
  }

  override build() {
    const actions = {
      Load: () => this.send('load', card(true)),
      Catch: () => this.send('catch', card(false, true)),
      'Load two': () => Promise.all([this.send('first', card(true)), this.send('second', card(true))]),
      'Log in': () => this.send('log in', logIn('123456')),
      'Log in wrongly': () => this.send('log in', logIn('1')),
      Push: () => new RequestPage().beingPush(this.context),
    }
    return (
      <div style={{ padding: 60 }}>
        {Object.entries(actions).map(([name, action]) => (
          <button key={name} type="button" style={{ padding: 12 }} onClick={() => void action()}>
            {name}
          </button>
        ))}
        {this.widgetOfContent()}
      </div>
    )
  }

  widgetOfContent() {
    return this.outcomes.map((text, index) => <p key={`${index}-${text}`}>{text}</p>)
  }
}

export const requests: RouteBuilder = () => new RequestPage().toElement()
