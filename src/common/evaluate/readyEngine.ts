import { AppBasicInfoCacheUtils } from '@/common/cache/AppBasicInfoCacheUtils.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import type { VLError } from '@/plugins/base_kit/VLError.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { InitSDKParam } from '@/plugins/evaluate/InitSDKParam.ts'
import type { OralType } from '@/plugins/evaluate/OralType.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'

type Screen = Pick<BaseWidgetState, 'mounted' | 'printLog'>

const loggedUserId = () => UserData.loggedUserData?.id ?? null

/** Forgets an engine that was made ready for somebody else or only half. */
function isReady(screen: Screen, engine: EngineType): boolean {
  const plugin = FlutterEvaluatePluginV2.shared
  const state = plugin.getEngineState(engine.value)
  const description = state?.diagnosticDescription ?? 'null'
  screen.printLog(`OralEvaluateManager 引擎状态: engineType=${engine}, ${description}`)
  if (state?.status !== 'Initialized') return false
  const isOwn = engine !== EngineType.sound || state.userId === loggedUserId()
  if (state.engineReady && isOwn) return true
  plugin.removeEngineState(engine.value)
  return false
}

/** Answers whether speech can be scored now, or what is wrong with the storage for recordings. */
export async function readyEngine(
  screen: Screen,
  oralType: OralType,
  moduleKey: ModuleKey,
): Promise<boolean | VLError> {
  const engine = await AppBasicInfoCacheUtils.getEngineType(oralType, moduleKey)
  if (!screen.mounted) return false
  const storageError = await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  if (!screen.mounted) return false
  if (storageError) return storageError
  if (isReady(screen, engine)) return true
  screen.printLog('OralEvaluateManager 正在初始化...')
  const param = new InitSDKParam(engine.value, loggedUserId())
  const status = await FlutterEvaluatePluginV2.shared.initSDK(param, true)
  const isInitialized = status === 'Initialized'
  screen.printLog(`OralEvaluateManager 初始化${isInitialized ? '完成' : '失败'}`)
  return isInitialized
}
