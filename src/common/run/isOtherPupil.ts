import type { UserData } from '@/publicModel/UserData.ts'

/** Whether somebody else has logged in, who must neither see nor hand in what belongs to the pupil. */
export const isOtherPupil = (user: UserData | null, pupil: UserData | null): boolean =>
  user !== null && pupil !== null && user.id !== pupil.id
