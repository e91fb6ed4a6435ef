import { type Backend, Refusal } from '../Backend.ts'
import { logIn, pupils } from '../pupils.ts'
import { cardOf } from '../studyCards.ts'

/** Logging in, and what a pupil has paid for. */
export function addAccount(backend: Backend): void {
  backend.route('/user/login/account', ({ data }) => {
    const { loginAccount, password } = data
    const pupil = Object.values(pupils).find(
      each => each.loginAccount === loginAccount && each.passWord === password,
    )
    return pupil ? { userInfo: logIn(pupil) } : new Refusal(30, '账号或密码错误')
  })
  backend.route(
    '/apiv2/student/home/getNoticeContent',
    ({ pupil, headers }) => pupil && cardOf(pupil, String(headers.udid)),
  )
}
