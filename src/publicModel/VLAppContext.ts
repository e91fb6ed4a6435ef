import { MethodChannel } from '@/platform/MethodChannel.ts'
import { AppContext } from '@/plugins/base_kit/base/context/AppContext.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { AppContextExtension } from './AppContextExtension.ts'
import { BaseUserData } from './BaseUserData.ts'

const storeKey = 'loadPublicData'

/** The first screen waits for the host's answers, so one that fails has told nothing. */
const orNothing = (answer: Promise<unknown>) => answer.catch(() => null)

const askHost = () => orNothing(new MethodChannel('velmoStudent.Method').invokeMethod('loadPublicData'))

/** The context that the host's data goes into. It decides between the release and the staging environment. */
export class VLAppContext extends AppContext {
  static override readonly shared = new VLAppContext()

  /** Set by whoever logs a user in. */
  onSessionEnded: () => void = () => {}

  async refreshContext(): Promise<void> {
    const stored = await orNothing(FlutterVLBaseMCPlugin.cacheGet(storeKey))
    const given = stored ?? (await askHost())
    // A host that is still starting answers with an empty text at first.
    this.refreshContextByData(given === '' || given === 'null' ? await askHost() : given)
    this.setRunningEnvironment()
  }

  /** The host's headers know nothing of the pupil's session. */
  override refreshContextByData(data: unknown): void {
    super.refreshContextByData(data)
    this.refreshSession()
  }

  /** Has every request and web page carry the session of whoever is logged in. */
  refreshSession(): void {
    const sessionId = UserContext.shared.userData?.sessionId
    const session = VLString.isNotEmpty(sessionId) ? sessionId : null
    DioClient.changeOptionsHeaders(VLMap.add(this.requestPublicHeaders ?? {}, 'authToken', session))
  }

  setRunningEnvironment(): void {
    const { appHostOfDevelopment, appHostOfRelease, refreshNetConfig } = AppContextExtension
    const appHost = this.host?.includes('stg') ? appHostOfDevelopment : appHostOfRelease
    const user = UserContext.shared.userData
    refreshNetConfig(appHost, user instanceof BaseUserData ? user : null, this.onSessionEnded)
    appHost.cacheSet().catch(() => {})
  }
}
