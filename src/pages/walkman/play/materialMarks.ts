import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** A material, as far as a mark needs it. */
interface Marked {
  id: string | null
  coverPicture: string | null
}

interface Mark {
  /** Answers with true or false. */
  check(material: Marked): VLDioRequestTask
  change(material: Marked, isSet: boolean): VLDioRequestTask
}

const contentType = 'LISTEN_READ_MATERIAL'
const ownId = () => UserData.loggedUserData?.id ?? null

/** What a pupil can put on a listening material. */
export const materialMarks = {
  collected: {
    check: ({ id }) =>
      new VLDioRequestTask({
        path: '/apiv2/student/userCollection/checkCollect',
        showLoading: false,
        data: { userId: ownId(), contentId: id, contentType },
      }),
    change: ({ id, coverPicture }, operateFlag) =>
      new VLDioRequestTask({
        path: '/apiv2/student/userCollection/operate',
        data: { studentId: ownId(), contentId: id, contentType, operateFlag, coverPicture },
        outlivesScreen: true,
      }),
  },
  liked: {
    check: ({ id }) =>
      new VLDioRequestTask({
        path: '/apiv2/student/userLikes/checkUserLikes',
        showLoading: false,
        data: { studentId: ownId(), materialId: id, likesMaterialType: contentType },
      }),
    change: ({ id, coverPicture }, likesFlag) =>
      new VLDioRequestTask({
        path: '/apiv2/student/userLikes/operateUserLikes',
        data: {
          studentId: ownId(),
          materialId: id,
          likesMaterialType: contentType,
          headPhotoUrl: UserData.loggedUserData?.head ?? null,
          likesFlag,
          coverPicture,
        },
        outlivesScreen: true,
      }),
  },
} satisfies Record<string, Mark>

export type MaterialMark = keyof typeof materialMarks

/** The pupil has put a mark on a material, or taken it off, while they listened to it. */
export class MaterialMarked {
  constructor(
    readonly mark: MaterialMark,
    readonly id: string | null,
    readonly isSet: boolean,
  ) {}
}
