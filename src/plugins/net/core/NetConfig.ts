import type { NetConfigData } from '@/plugins/base_kit/base/context/NetConfigData.ts'

/** What the module and its back end have agreed on. */
export interface RequestSettings {
  signSalt: string
  productDomain: string
  productionHost: string
}

/** What every request reads afresh. */
export class NetConfig {
  static readonly shared = new NetConfig()

  /** Null until the environment is chosen. */
  config: NetConfigData | null = null
  /** Set once, when the module starts. */
  settings: RequestSettings = { signSalt: '', productDomain: '', productionHost: '' }
}
