import type { JsonMap } from '@/platform/json.ts'
import type { UserData } from '@/publicModel/UserData.ts'

/** An account that has logged in on this device. */
export class AccountModel {
  constructor(readonly userData: UserData | null) {}

  toJson(): JsonMap {
    return { userData: this.userData?.toJson() ?? null }
  }
}
