import { logIn, type Pupil, pupils } from '../../backend/pupils.ts'
import type { HostBridge } from './HostBridge.ts'
import { store } from './store.ts'

export const userKey = 'UserData_Student_VelMo'

/** Whoever opens the page for the first time finds a pupil logged in. */
export function welcomeVisitor(): void {
  if (localStorage.length === 0) store.set(userKey, logIn(pupils.junior))
}

/** Logs the pupil in, or out with null, and tells the module. */
export async function becomePupil(bridge: HostBridge, pupil: Pupil | null): Promise<void> {
  store.set(userKey, pupil)
  await bridge.call('velmoStudent.Method', 'userDataChanged', { event: pupil ? 'loginSuccess' : 'logout' })
}
