import { AppContextMixin } from '@/common/base/AppContextMixin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import { LockControlType } from './LockControlType.ts'
import { openVipListPage } from './openVipListPage.ts'
import { VipUtils } from './VipUtils.tsx'

interface Lockable {
  /** 0: open to everybody. 1: closed to this pupil. */
  lockStatus: number | null
}

const { logOut, voucherEmpty, voucherExpired, locked, notLocked } = LockControlType

/** What is wrong with the pupil's study card, or null, also as long as the server has not told of one. */
function faultOfCard({ lastVoucher, hasNoCard }: UserData): LockControlType | null {
  if (!lastVoucher) return hasNoCard ? voucherEmpty : null
  return lastVoucher.expireStatus === false ? null : voucherExpired
}

/** For models of modules: tells from the pupil's study card and the module's own lock whether it opens. */
export function LockStatusAndFreeControl<T extends Constructor<Lockable>>(Base: T) {
  abstract class WithLock extends AppContextMixin(Base) {
    /** For a module that asks for a study card even when it is not locked. */
    lockControlType(user: UserData | null = UserData.loggedUserData): LockControlType {
      if (!user) return logOut
      return faultOfCard(user) ?? (this.lockStatus === 1 ? locked : notLocked)
    }

    /** For a module that asks for a study card only when it is locked. */
    lockControlTypeV2(): LockControlType {
      const user = UserData.loggedUserData
      if (!user) return logOut
      return this.lockStatus === 0 ? notLocked : (faultOfCard(user) ?? locked)
    }

    /** True when the module must not open; the pupil has then been told why. */
    limitedByLockControlType(
      context: BuildContext,
      user: UserData | null = UserData.loggedUserData,
    ): boolean {
      if (user?.isVisitorAccount || user?.isReviewAccount) return false
      const type = this.lockControlType(user)
      if (type === notLocked) return false
      if (type === logOut) this.showMessageOfNotLoggedIn(context)
      else if (type === locked) VipUtils.noPermission(context)
      else return VipUtils.vipExpire(context, user?.lastVoucher ?? null, () => void openVipListPage(context))
      return true
    }

    /** The same, but a pupil without a valid card is stopped at a locked module only. */
    limitedByLockControlTypeV2(
      context: BuildContext,
      user: UserData | null = UserData.loggedUserData,
    ): boolean {
      if (user && faultOfCard(user) && this.lockStatus !== 1) return false
      return this.limitedByLockControlType(context, user)
    }
  }
  return WithLock
}
