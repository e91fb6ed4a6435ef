/*
 * Lists listening albums and keeps three kinds of marks on them and their materials: subscribed,
 * collected and liked. All three lie in the store of favourites and differ only by their type, so
 * the helpers for checking, setting and listing take the type as an argument. The routes mainly
 * translate the field names of each request into those of the store. Lists of marks join the
 * stored ids with album or material details at the time of the request.
 */
import type { Backend, Call } from '../Backend.ts'
import { favoriteSince, favoritesOf, isFavorite, setFavorite } from '../favorites.ts'
import { answerLikes } from '../likes.ts'
import {
  albumDetails,
  albumOf,
  albumSummary,
  albumsOf,
  subscribed,
  subscribersOf,
} from '../listening/albums.ts'
import { listeningMaterial } from '../listening/materials.ts'
import { pageOf } from '../pageOf.ts'

/** Under these names the pupil's marks lie among the favourites. */
const liked = 'LISTEN_READ_MATERIAL_LIKE'
/**
 * This type must differ from the one for likes, or liking a material would also collect it.
 */
const collected = 'LISTEN_READ_MATERIAL'

/** Albums to listen to, and what pupils keep of them. */
export function addListening(backend: Backend): void {
  const { origin } = backend
  // The id is made a string before the lookup, so a number in the request finds the same mark as
  // its text.
  const isMarked = ({ headers, pupil }: Call, type: string, id: unknown) =>
    isFavorite(headers.udid, pupil?.id, type, String(id))
  // This builds the same kind of object that the route for favourites passes on from a request,
  // but takes the student from the call's pupil and not from the data.
  const mark = ({ headers, pupil }: Call, contentType: string, contentId: unknown, operateFlag: unknown) => {
    setFavorite(headers.udid, { studentId: pupil?.id, contentType, contentId, operateFlag })
    return true
  }

  /** What the pupil has marked, the latest first. */
  const kept =
    (type: string, rowOf: (id: string, since: string | undefined, call: Call) => object) => (call: Call) => {
      // Each id is paired with the time it was marked, and rowOf makes the row from both. All rows
      // are built before pageOf gets them.
      const { headers, pupil, data } = call
      const rows = favoritesOf(headers.udid, pupil?.id, type).map(id =>
        rowOf(id, favoriteSince(headers.udid, pupil?.id, type, id), call),
      )
      return pageOf(rows, data)
    }

  backend.route('/apiv2/student/album/findListenReadAlbumByModule', call =>
    pageOf(
      albumsOf(call.data.moduleId).map(album => albumSummary(album, origin, subscribersOf(call, album.id))),
      call.data,
    ),
  )

  backend.route('/apiv2/student/subscribe/checkSubscribe', call =>
    isMarked(call, subscribed, call.data.contentId),
  )
  // The subscribeFlag takes the part of the store's operateFlag, just as likesFlag does for likes.
  backend.route('/apiv2/student/subscribe/operateSubscribe', call =>
    mark(call, subscribed, call.data.contentId, call.data.subscribeFlag),
  )
  // Here the client names the type itself, so this check works for collections of any kind; the
  // checks for subscriptions and likes fix theirs.
  backend.route('/apiv2/student/userCollection/checkCollect', call =>
    isMarked(call, String(call.data.contentType), call.data.contentId),
  )
  backend.route('/apiv2/student/userLikes/checkUserLikes', call =>
    isMarked(call, liked, call.data.materialId),
  )
  answerLikes(backend, collected, call => mark(call, liked, call.data.materialId, call.data.likesFlag))

  backend.route(
    '/apiv2/student/subscribe/findListenReadAlbumPage',
    kept(subscribed, (id, subscribeAt, call) => {
      // If the album is not found, spreading undefined adds nothing, and the row holds only the
      // time of the subscription.
      const album = albumOf(id)
      return { ...(album && albumDetails(album, origin, subscribersOf(call, id))), subscribeAt }
    }),
  )
  // The time is added after the spread, so a field of the same name in the material could not
  // replace it.
  backend.route(
    '/apiv2/student/userCollection/findListenReadMaterialPage',
    kept(collected, (id, collectionAt) => ({ ...listeningMaterial(id, origin), collectionAt })),
  )
  backend.route(
    '/apiv2/student/userLikes/findListenReadMaterialPage',
    kept(liked, (id, likesAt) => ({ ...listeningMaterial(id, origin), likesAt })),
  )
}
