import { type Backend, Refusal } from '../Backend.ts'
import { logIn, type Pupil, pupils } from '../pupils.ts'

const day = 24 * 60 * 60_000

const card = ({ id, expire }: Pupil) => ({
  id: `card-${id}`,
  studentId: id,
  voucherCode: `VM2025${id}`,
  productType: 1,
  productName: '英语学习卡（年卡）',
  productShortName: '年卡',
  expireStatus: expire === '1',
  experienceType: false,
  vipExpireDate: new Date(Date.now() + (expire === '1' ? -3 : 200) * day).toISOString().slice(0, 19),
  showSchoolNotice: false,
})

/** Logging in, and what a pupil has paid for. */
export function addAccount(backend: Backend): void {
  backend.route('/user/login/account', ({ data }) => {
    const { loginAccount, password } = data
    const pupil = Object.values(pupils).find(
      each => each.loginAccount === loginAccount && each.passWord === password,
    )
    return pupil ? { userInfo: logIn(pupil) } : new Refusal(30, '账号或密码错误')
  })
  backend.route('/apiv2/student/home/getNoticeContent', ({ pupil }) =>
    pupil && pupil.id !== pupils.visitor.id ? card(pupil) : null,
  )
}
