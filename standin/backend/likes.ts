import { type Answer, type Backend, Refusal } from './Backend.ts'

const answers = new WeakMap<Backend, Map<unknown, Answer>>()

/** What a like does to one kind of thing. All kinds share a path. */
export function answerLikes(backend: Backend, likesMaterialType: string, answer: Answer): void {
  const known = answers.get(backend)
  const kinds = known ?? new Map<unknown, Answer>()
  answers.set(backend, kinds.set(likesMaterialType, answer))
  if (known) return
  backend.route('/apiv2/student/userLikes/operateUserLikes', call => {
    const answer = kinds.get(call.data.likesMaterialType)
    return answer ? answer(call) : new Refusal(30, '内容不存在')
  })
}

export interface Liked {
  totalLikes: number
  /** The photos of those who like it. */
  likesUserList: string[]
  /** Pupils who like it, among those of the phone. */
  likedBy?: string[]
}

export const isLikedBy = ({ likedBy = [] }: Liked, pupilId: unknown): boolean =>
  likedBy.includes(String(pupilId))

/** To say it twice changes nothing. */
export function like(work: Liked, { studentId, headPhotoUrl, likesFlag }: Record<string, unknown>): void {
  if (isLikedBy(work, studentId) === likesFlag) return
  const pupil = String(studentId)
  const photo = String(headPhotoUrl)
  const others = (work.likedBy ?? []).filter(each => each !== pupil)
  work.likedBy = likesFlag ? [...others, pupil] : others
  work.totalLikes += likesFlag ? 1 : -1
  const at = work.likesUserList.indexOf(photo)
  work.likesUserList = likesFlag ? [photo, ...work.likesUserList] : work.likesUserList.toSpliced(at, 1)
}
