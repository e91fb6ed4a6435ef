import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ModuleKeyManager } from '@/common/report/ModuleKeyManager.ts'
import type { BaseUserRecord } from '@/plugins/base_kit/base/context/UserContext.ts'
import { BaseWidgetStateRouteAware } from '@/plugins/base_kit/base/widgets/BaseWidgetStateRouteAware.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { InitSDKParam } from '@/plugins/evaluate/InitSDKParam.ts'
import type { OralType } from '@/plugins/evaluate/OralType.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppContextMixin } from './AppContextMixin.ts'
import type { AppWidget } from './AppWidget.ts'

const loggedUserId = () => UserData.loggedUserData?.id ?? null

/** A screen of the module that knows when it is seen. */
export abstract class AppWidgetStateRouteAware<W extends AppWidget = AppWidget> extends AppContextMixin(
  BaseWidgetStateRouteAware,
)<W> {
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

  override baseUserDataChangedHandle(user: BaseUserRecord | null): boolean {
    return this.userDataChangedHandle(user instanceof UserData ? user : null)
  }

  /** Answers whether the change must redraw the screen. */
  userDataChangedHandle(_user: UserData | null): boolean {
    return true
  }

  /** Runs the callback with true as soon as speech can be scored. Until then a dialog offers to try again. */
  async checkOralEvaluateInitStatusV2(
    oralType: OralType,
    moduleKey: ModuleKey,
    callback: (ready: boolean) => void,
  ): Promise<void> {
    const retry = () => void this.checkOralEvaluateInitStatusV2(oralType, moduleKey, callback)
    const engine = await AppBasicInfoCacheUtils.getEngineType(oralType, moduleKey)
    if (!this.mounted) return
    const storageError = await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
    if (!this.mounted) return
    if (storageError) {
      const title = 'OSS上传功能异常，请重试'
      this.showMessageDialog(storageError.detailMessage, { title, confirmCallback: retry })
      return
    }
    if (this._isEngineReady(engine)) {
      callback(true)
      return
    }
    this.printLog('OralEvaluateManager 正在初始化...')
    const param = new InitSDKParam(engine.value, loggedUserId())
    const status = await FlutterEvaluatePluginV2.shared.initSDK(param, true)
    if (!this.mounted) return
    if (status === 'Initialized') {
      this.printLog('OralEvaluateManager 初始化完成')
      callback(true)
      return
    }
    this.printLog('OralEvaluateManager 初始化失败')
    setTimeout(() => {
      this.showMessageDialog('很抱歉，评测功能初始化失败，请尝试重新初始化后再操作', {
        confirmText: '初始化',
        confirmCallback: retry,
        cancelCallback: () => setTimeout(() => this.vlPop(), 250),
      })
    }, 350)
  }

  /** Forgets an engine that was made ready for somebody else or only half. */
  private _isEngineReady(engine: EngineType): boolean {
    const plugin = FlutterEvaluatePluginV2.shared
    const state = plugin.getEngineState(engine.value)
    const description = state?.diagnosticDescription ?? 'null'
    this.printLog(`OralEvaluateManager 引擎状态: engineType=${engine}, ${description}`)
    if (state?.status !== 'Initialized') return false
    const isOwn = engine !== EngineType.sound || state.userId === loggedUserId()
    if (state.engineReady && isOwn) return true
    plugin.removeEngineState(engine.value)
    return false
  }
}
