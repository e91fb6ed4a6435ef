import { TimeUtils } from '@/common/utils/TimeUtils.ts'
import { type JsonMap, readMap } from '@/platform/json.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import type { NoticeDetails } from './NoticeDetails.ts'

export interface NoticeRow {
  label: string
  value: string
  isUrgent?: boolean
  isName?: boolean
}

type ReadRow = (data: JsonMap) => NoticeRow

/** Throws for what is no text. */
function textOf(data: JsonMap, key: string): string {
  const value = data[key] ?? null
  return (value === null ? null : lenientText.read(value, key)) ?? ''
}

const row =
  (label: string, key: string, look: Partial<NoticeRow> = {}): ReadRow =>
  data => ({ label, value: textOf(data, key), ...look })

const time =
  (label: string, key: string): ReadRow =>
  data => ({ label, value: TimeUtils.formatEndDate(textOf(data, key), { returnYear: false }) })

const nameOfBagOrItem =
  (label: string): ReadRow =>
  data => ({
    label,
    value: textOf(data, 'homeworkBagName') || textOf(data, 'homeworkItemName'),
    isName: true,
  })

const review: ReadRow = data => {
  const isSpoken = lenientInteger.read(data.reviewType ?? 0, 'reviewType') === 1
  return isSpoken
    ? { label: '点评内容', value: '语音点评，点击前往查看', isUrgent: true }
    : { label: '点评内容', value: textOf(data, 'content') }
}

const homework = '作业名称'
const exam = '模考名称'
const name = { isName: true }
const period = [time('开始时间', 'startDate'), time('结束时间', 'endDate')]
const teacher = row('点评教师', 'teacherName')
const remark = row('备注', 'remark', { isUrgent: true })
const withdrawnHomework = [nameOfBagOrItem(homework), remark]
const withdrawnExam = [nameOfBagOrItem(exam), remark]

/** What a card tells besides its text, by the category of the message. */
const rowsOf: Record<number, readonly ReadRow[]> = {
  101: [row(homework, 'homeworkBagName', name), ...period],
  102: [row(homework, 'homeworkItemName', name), teacher, review],
  103: [row(homework, 'homeworkItemName', name), row('打回原因', 'redoReason', { isUrgent: true })],
  104: withdrawnHomework,
  107: withdrawnHomework,
  108: withdrawnHomework,
  201: [row(exam, 'homeworkItemName', name), ...period],
  202: [row(exam, 'homeworkItemName', name), teacher, review],
  203: [row(exam, 'homeworkItemName', name)],
  204: withdrawnExam,
  205: withdrawnExam,
  401: [row('回复内容', 'replyContent')],
}

/** None when the message does not hold what they need. */
export function noticeRows({ noticeCategory, extraData }: NoticeDetails): NoticeRow[] {
  const data = readMap(extraData)
  const rows = rowsOf[noticeCategory ?? 0]
  if (!data || !rows) return []
  try {
    return rows.map(read => read(data))
  } catch {
    return []
  }
}
