import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { type Field, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

const count = { ...integer, initial: () => 0 }

function noDate(): never {
  throw new TypeError('A day without a date')
}

const date: Field<Date> = {
  read: value => (typeof value === 'string' ? parseDate(value) : null) ?? noDate(),
  absent: noDate,
}

/** A day on which a course has tasks, and how far the pupil is with them. What cannot be read throws. */
export class TaskCalendarDayModel extends jsonRecord({
  date,
  /** "COMPLETED", "IN_PROGRESS" or another. */
  status: { ...text, initial: () => '' },
  taskItemCount: count,
  completedTaskItemCount: count,
}) {}
