import { type Backend, Refusal } from '../Backend.ts'
import { headOf } from '../heads.ts'
import { logIn, pupils } from '../pupils.ts'
import { cardOf } from '../studyCards.ts'

/** Logging in, and what a pupil has paid for. */
export function addAccount(backend: Backend): void {
  backend.route('/user/login/account', ({ headers, data }) => {
    const { loginAccount, password } = data
    const pupil = Object.values(pupils).find(
      each => each.loginAccount === loginAccount && each.passWord === password,
    )
    if (!pupil) return new Refusal(30, '账号或密码错误')
    return { userInfo: { ...logIn(pupil), head: headOf(headers.udid, pupil.id) } }
  })
  backend.route(
    '/apiv2/student/home/getNoticeContent',
    ({ pupil, headers }) => pupil && cardOf(pupil, String(headers.udid)),
  )
}
