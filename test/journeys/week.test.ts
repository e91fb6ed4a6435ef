import { test } from 'vitest'
import { spendWeek } from './week.ts'

test(
  'a pupil spends a week on a small phone',
  () => spendWeek({ system: 'android', model: 'Small phone 320' }),
  600_000,
)
