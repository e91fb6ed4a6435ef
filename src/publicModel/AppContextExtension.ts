import { settings } from '@/common/config/settings.ts'
import { NetConfigData } from '@/plugins/base_kit/base/context/NetConfigData.ts'
import { VLAppHost, type VLAppHostType } from '@/plugins/base_kit/base/context/VLAppHost.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import type { BaseUserData } from './BaseUserData.ts'

function hostSet(hostType: VLAppHostType): VLAppHost {
  const { host, commonHost, shopHost, payHost } = settings.hosts[hostType]
  return new VLAppHost({ hostType, host, commonHost, otherHosts: { shareLink: '', shopHost, payHost } })
}

/** The two environments, and what requests read of them. */
export class AppContextExtension {
  static readonly appHostOfRelease = hostSet('release')
  static readonly appHostOfDevelopment = hostSet('development')

  static refreshNetConfig(
    appHost: VLAppHost,
    user: BaseUserData | null,
    onSessionEnded?: () => void,
  ): NetConfigData {
    const { id: userId = null, sessionId = null, schoolId = null } = user ?? {}
    const config = new NetConfigData({ appHost, userId, sessionId, schoolId, onSessionEnded })
    NetConfig.shared.config = config
    return config
  }
}
