import { existsSync } from 'node:fs'
import { onTestFinished, test } from 'vitest'
import { oldChromium } from '../../scripts/chromium.ts'
import { spendDay } from './day.ts'
import { OldPhone } from './OldPhone.ts'

test.skipIf(!existsSync(oldChromium))('a day on an Android phone of 2020', async () => {
  const phone = await OldPhone.open()
  onTestFinished(() => phone.close())
  await spendDay(phone)
})
