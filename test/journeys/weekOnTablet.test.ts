import { test } from 'vitest'
import { spendWeek } from './week.ts'

// Beside the one of the small phone, in a file of its own: files run side by side.
test('a pupil spends a week on a tablet', () => spendWeek({ system: 'ios', model: 'Tablet 768' }), 600_000)
