/** Whether a writing item opened from a list is already finished, or comes next. */
export type FinishAction = 'complete' | 'next'
