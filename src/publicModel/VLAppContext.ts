import { MethodChannel } from '@/platform/MethodChannel.ts'
import { AppContext } from '@/plugins/base_kit/base/context/AppContext.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { AppContextExtension } from './AppContextExtension.ts'
import { BaseUserData } from './BaseUserData.ts'

const storeKey = 'loadPublicData'

/** A host that fails has told nothing. */
const askHost = () =>
  new MethodChannel('velmoStudent.Method').invokeMethod('loadPublicData').catch(() => null)

/** The context that the host's data goes into. It decides between the release and the staging environment. */
export class VLAppContext extends AppContext {
  static override readonly shared = new VLAppContext()

  /** Set by whoever logs a user in. */
  onSessionEnded: () => void = () => {}

  async refreshContext(): Promise<void> {
    const stored = await FlutterVLBaseMCPlugin.cacheGet(storeKey).catch(() => null)
    const given = stored ?? (await askHost())
    // A host that is still starting answers with an empty text at first.
    this.refreshContextByData(given === '' || given === 'null' ? await askHost() : given)
    this.setRunningEnvironment()
  }

  setRunningEnvironment(): void {
    const { appHostOfDevelopment, appHostOfRelease, refreshNetConfig } = AppContextExtension
    const appHost = this.host?.includes('stg') ? appHostOfDevelopment : appHostOfRelease
    const user = UserContext.shared.userData
    refreshNetConfig(appHost, user instanceof BaseUserData ? user : null, this.onSessionEnded)
    appHost.cacheSet().catch(() => {})
  }
}
