import { UserData } from '@/publicModel/UserData.ts'

/** What the pupil read is still being stored when the exercise ends. */
const untilStored = 500

/** Sends what was gathered of the pupil's mistakes in an item that they have finished. */
export function sendWordErrors(itemId: string | null): void {
  const pupil = UserData.loggedUserData
  if (!pupil || !itemId) return
  setTimeout(async () => {
    const code = await import('@/publicModel/WordErrorModel.ts').catch(() => null)
    await code?.WordErrorModel.dataCollect(pupil.id, itemId)
  }, untilStored)
}
