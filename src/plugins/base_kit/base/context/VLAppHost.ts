import type { JsonMap } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin } from '../../FlutterVLBaseMCPlugin.ts'

export type VLAppHostType = 'development' | 'release'

interface VLAppHostFields {
  hostType: VLAppHostType
  /** Of the app API. */
  host: string
  commonHost: string
  otherHosts: Record<'shareLink' | 'shopHost' | 'payHost', string>
}

/** The base addresses of one environment. */
export class VLAppHost {
  readonly hostType: VLAppHostType
  readonly host: string
  readonly commonHost: string
  readonly otherHosts: VLAppHostFields['otherHosts']

  constructor({ hostType, host, commonHost, otherHosts }: VLAppHostFields) {
    this.hostType = hostType
    this.host = host
    this.commonHost = commonHost
    this.otherHosts = otherHosts
  }

  toJson(): JsonMap {
    const { hostType, host, commonHost, otherHosts } = this
    return { hostType, host, commonHost, otherHosts }
  }

  /** Tells the host which environment the module uses. */
  async cacheSet(): Promise<void> {
    await FlutterVLBaseMCPlugin.cacheSet('velmoPrimaryHostCache', this.toJson())
  }
}
