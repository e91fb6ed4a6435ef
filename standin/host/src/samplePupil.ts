import { logIn, type Pupil, pupils } from '../../backend/pupils.ts'
import type { HostBridge } from './HostBridge.ts'
import { protect } from './secrets.ts'
import { store } from './store.ts'

export const userKey = 'UserData_Student_VelMo'

/** The record as it may lie in the store. */
const stored = (pupil: Pupil) => ({ ...pupil, passWord: `protected:${protect(pupil.passWord)}` })

/** Whoever opens the page for the first time finds a pupil logged in. */
export function welcomeVisitor(): void {
  if (localStorage.length > 0) return
  const pupil = stored(logIn(pupils.junior))
  store.set(userKey, pupil)
  store.set('AccountCache', [{ userData: { ...pupil, sessionId: null } }])
}

/** Logs the pupil in, or out with null, and tells the module. */
export async function becomePupil(bridge: HostBridge, pupil: Pupil | null): Promise<void> {
  const record = pupil && stored(pupil)
  store.set(userKey, record)
  const tell = (method: string, args: unknown) => bridge.tell('velmoStudent.Method', method, args)
  await tell('userDataChanged', { event: pupil ? 'loginSuccess' : 'logout' })
  if (record && pupil.id !== pupils.visitor.id) await tell('addAccountSuccess', { userData: record })
}
