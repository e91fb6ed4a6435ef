import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { NetConfig } from './NetConfig.ts'

export class SecurityUtils {
  /** The sign by which the back end knows an unchanged request. */
  static getSign(text: string): string {
    return text === '' ? '' : SecurityUtils.getMD5Code(text + NetConfig.shared.settings.signSalt)
  }

  static getMD5Code(text: string): string {
    return VLString.convertMD5(text)
  }
}
