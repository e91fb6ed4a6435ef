import { type Answer, type Backend, Refusal } from './Backend.ts'

const answers = new WeakMap<Backend, Map<unknown, Answer>>()

/** What a like does to one kind of thing. All kinds share a path. */
export function answerLikes(backend: Backend, likesMaterialType: string, answer: Answer): void {
  const kinds = answers.get(backend) ?? new Map<unknown, Answer>()
  answers.set(backend, kinds.set(likesMaterialType, answer))
  backend.route('/apiv2/student/userLikes/operateUserLikes', call => {
    const answer = kinds.get(call.data.likesMaterialType)
    return answer ? answer(call) : new Refusal(30, '内容不存在')
  })
}
