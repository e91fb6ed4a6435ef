import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** Gives a page of a module's albums. */
export const albumsOfModule = '/apiv2/student/album/findListenReadAlbumByModule'

/** Puts a subscription on or off. */
export const subscribeRequest = (contentId: string | null, subscribeFlag: boolean) =>
  new VLDioRequestTask({
    path: '/apiv2/student/subscribe/operateSubscribe',
    data: { userId: UserData.loggedUserData?.id ?? null, contentId, contentType: 'ALBUM', subscribeFlag },
    outlivesScreen: true,
  })
