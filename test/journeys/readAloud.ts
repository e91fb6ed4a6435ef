import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import type { Phone } from './Phone.ts'

export const button = (phone: Phone, name: string | RegExp): Locator =>
  phone.top.getByRole('button', { name }).filter({ visible: true })
export const row = (phone: Phone, text: string): Locator =>
  phone.top.getByRole('button', { name: new RegExp(text) })

export async function record(phone: Phone): Promise<void> {
  await phone.tapUntil(button(phone, '点击录音'), button(phone, /点击波纹/))
  await phone.see('00:01')
}

/** Reads the word on show, up to the end of the recording. */
export async function read(phone: Phone): Promise<void> {
  await record(phone)
  await button(phone, /点击波纹/).tap()
}

/** To the card beside this one, until that one alone is to be seen. */
async function swipe(phone: Phone, from: number, to: number) {
  await phone.swipe([from, 250], [to, 250])
  await expect.poll(() => button(phone, '播放音频').count()).toBe(1)
}
export const swipeOn = (phone: Phone): Promise<void> => swipe(phone, 300, 40)
export const swipeBack = (phone: Phone): Promise<void> => swipe(phone, 60, 330)
