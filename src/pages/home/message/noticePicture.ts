const homework = 'assets/images/消息通知_作业.png'
const exam = 'assets/images/消息通知_模考.png'
const customerService = 'assets/images/消息通知_客服.png'
const studyCard = 'assets/images/消息通知_学习卡.png'

const pictures: Record<number, string> = {
  101: homework,
  102: homework,
  103: homework,
  104: homework,
  107: homework,
  108: homework,
  201: exam,
  202: exam,
  203: exam,
  204: exam,
  205: exam,
  401: customerService,
}

/** The picture for the category of a message; without one it is homework. */
export const noticePicture = (category: number | null): string => pictures[category ?? 101] ?? studyCard
