import { DeviceSystem } from '@/platform/DeviceSystem.ts'

export class BuildConfig {
  static get isIOS(): boolean {
    return DeviceSystem.isIOS
  }
}
