import { timeText } from './orders.ts'
import { type Pupil, pupils } from './pupils.ts'

export interface CardProduct {
  id: string
  name: string
  shortName: string
  remark: string
  price: number
  days: number
  /** A file of the sample content. */
  photo: string | null
}

export const cardProducts: CardProduct[] = [
  {
    id: 'card-year',
    name: '英语学习卡（年卡）',
    shortName: '年卡',
    remark: '单词、课文、听说模考和趣味配音全部开放，付款后 365 天内有效。',
    price: 398,
    days: 365,
    photo: 'card-year.jpg',
  },
  {
    id: 'card-term',
    name: '英语学习卡（学期卡）',
    shortName: '学期卡',
    remark: '内容与年卡相同，付款后 180 天内有效。',
    price: 228.5,
    days: 180,
    photo: 'card-term.jpg',
  },
  {
    id: 'card-exam',
    name: '初中英语听说考试冲刺学习卡·含人机对话模拟考试与口语测评报告（广州版）',
    shortName: '听说考试冲刺学习卡（广州版）',
    remark: '只含听说考试模块，不含单词、课文和配音。\n付款后 90 天内有效。',
    price: 99,
    days: 90,
    photo: null,
  },
]

const day = 24 * 60 * 60_000
const withoutCard = [pupils.visitor.id, pupils.withoutCard.id]

const cardFor = ({ id }: Pupil, { name, shortName, remark }: CardProduct, end: number) => ({
  id: `card-${id}`,
  studentId: id,
  voucherCode: `VM2025${id}`,
  productType: 1,
  productName: name,
  productShortName: shortName,
  productRemark: remark,
  expireStatus: end < Date.now(),
  experienceType: false,
  vipExpireDate: timeText(end).replace(' ', 'T'),
  showSchoolNotice: false,
})

type Card = ReturnType<typeof cardFor>

const bought = new Map<string, Card>()

/** What the pupil has bought on this phone, or the card that they come with. */
export function cardOf(pupil: Pupil, phone: string): Card | null {
  const sample = cardProducts[0]
  if (!sample || withoutCard.includes(pupil.id)) return bought.get(`${phone} ${pupil.id}`) ?? null
  const end = Date.now() + (pupil.expire === '1' ? -3 : 200) * day
  return bought.get(`${phone} ${pupil.id}`) ?? cardFor(pupil, sample, end)
}

/** A valid card goes on for longer, any other begins today. */
export function giveCard(pupil: Pupil, phone: string, product: CardProduct): void {
  const end = Date.parse(cardOf(pupil, phone)?.vipExpireDate ?? '') || 0
  const card = cardFor(pupil, product, Math.max(Date.now(), end) + product.days * day)
  bought.set(`${phone} ${pupil.id}`, card)
}
