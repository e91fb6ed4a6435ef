import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ModuleKeyManager } from '@/common/report/ModuleKeyManager.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { inTime } from '@/common/utils/inTime.ts'
import type { PageName } from '@/pages/enum/PageName.ts'
import { codePatience } from '@/platform/afterAwake.ts'
import type { BaseUserRecord } from '@/plugins/base_kit/base/context/UserContext.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import type { OralType } from '@/plugins/evaluate/OralType.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppContextMixin } from './AppContextMixin.ts'
import type { AppWidget } from './AppWidget.ts'

/** A screen of the module that knows when it is seen. */
export abstract class AppWidgetStateRouteAware<W extends AppWidget = AppWidget> extends AppContextMixin(
  BaseWidgetStateRouteAware,
)<W> {
  /** What the host hears of each time the screen comes into view, or null. */
  protected readonly pageName: PageName | null = null

  /** The feature area that counts as current while the screen is open, or null. */
  getModule(): ModuleKey | null {
    return null
  }

  override initState(): void {
    super.initState()
    const module = this.getModule()
    if (module) ModuleKeyManager.shared.startModule(module)
  }

  override dispose(): void {
    super.dispose()
    const module = this.getModule()
    if (module) ModuleKeyManager.shared.endModule(module)
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (this.pageName) ReportManager.getInstance().addPagePath(this.pageName)
  }

  override baseUserDataChangedHandle(user: BaseUserRecord | null): boolean {
    return this.userDataChangedHandle(user instanceof UserData ? user : null)
  }

  /** Answers whether the change must redraw the screen. */
  userDataChangedHandle(_user: UserData | null): boolean {
    return true
  }

  /**
   * Runs the callback with true as soon as speech can be scored. Until then a dialog offers to try again, or to leave
   * the screen; without the storage a screen stays that is `usefulAlone`.
   */
  async checkOralEvaluateInitStatusV2(
    oralType: OralType,
    moduleKey: ModuleKey,
    callback: (ready: boolean) => void,
    { usefulAlone = false } = {},
  ): Promise<void> {
    const retry = () =>
      void this.checkOralEvaluateInitStatusV2(oralType, moduleKey, callback, { usefulAlone })
    const leave = () => setTimeout(() => this.vlPop(), 250)
    // No start needs speech, so it does not wait for the code.
    const loaded = await inTime(import('@/common/evaluate/readyEngine.ts'), codePatience).catch(() => null)
    const ready = loaded ? await loaded.readyEngine(this, oralType, moduleKey) : false
    if (!this.mounted) return
    if (ready === true) {
      callback(true)
      return
    }
    if (ready) {
      const title = 'OSS上传功能异常，请重试'
      this.showMessageDialog(ready.detailMessage, {
        title,
        confirmCallback: retry,
        ...(!usefulAlone && { cancelCallback: leave, onWillPop: false }),
      })
      return
    }
    setTimeout(() => {
      this.showMessageDialog('很抱歉，评测功能初始化失败，请尝试重新初始化后再操作', {
        confirmText: '初始化',
        confirmCallback: retry,
        cancelCallback: leave,
        onWillPop: false,
      })
    }, 350)
  }
}
