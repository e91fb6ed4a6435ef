import { UserData } from '@/publicModel/UserData.ts'

/** The pupil whose id the engines get; none once the membership has run out. */
export function evaluateUserId(): string | null {
  const user = UserData.loggedUserData
  return user && !user.isExpired ? user.id : null
}
