import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { encodeComponent } from './H5URL.ts'

/** The address of a report with what it is to show. */
export const reportAddress = (page: string, parameters: JsonMap): string =>
  `${page}?${Object.entries(parameters)
    .map(([key, value]) => `${key}=${encodeComponent(String(value))}`)
    .join('&')}`

/** The pupil and the headers that a report wants to know; null without a session. */
export function reportReader(): { user: UserData; headers: JsonMap } | null {
  const user = UserData.loggedUserData
  const headers = VLAppContext.shared.requestPublicHeaders ?? {}
  const isKnown = user && VLString.isNotEmpty(user.id) && VLString.isNotEmpty(user.sessionId)
  return isKnown && Object.keys(headers).length > 0 ? { user, headers } : null
}
