import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { UserData } from '@/publicModel/UserData.ts'

/** How a dub names its pupil. */
export function makerOf(pupil: UserData | null): { name: string | null; head: string | null } {
  const { name = null, realName = null, head = null } = pupil ?? {}
  return { name: [name, realName].find(VLString.isNotEmpty) ?? null, head }
}
