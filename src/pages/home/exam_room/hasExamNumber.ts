import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** Whether the pupil has the number under which exams in the computer room are found. */
export const hasExamNumber = (): boolean => VLString.isNotEmpty(UserData.loggedUserData?.examineNum)
