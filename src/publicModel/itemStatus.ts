/** Where a homework item, a course task item or an online exam stands. Some come as a text, some as a number. */
export type ItemStatus = string | number | null

/** Of an item whose answers have just been handed in. */
export const handedIn = '1'

const finished = new Set([handedIn, '3', '4', '5', '6', '8'])
/** Nothing more can be answered. */
const closed = new Set(['2', '3', '8', '10'])
/** Answered, and open to another attempt where the teacher allows more than one. */
const answered = new Set(['1', '4', '5'])

/** The teacher's choice of a single attempt. */
export const oneAttempt = 2

export const isFinished = (status: ItemStatus): boolean => finished.has(String(status))

export const canAnswer = (status: ItemStatus, answerTimes: number | null): boolean =>
  !closed.has(String(status)) && !(answered.has(String(status)) && answerTimes === oneAttempt)
