import { expect, inject, test } from 'vitest'
import { Phone } from './Phone.ts'

test('pages of PDF files are drawn, also with Chinese fonts that they lack, and what is no PDF says so', async () => {
  const backend = encodeURIComponent(inject('standins').backend)
  const phone = await Phone.open({ sample: `pdf&backend=${backend}` })
  const tables: string[] = []
  phone.page.context().on('response', response => {
    if (response.url().endsWith('.bcmap') && response.ok()) tables.push(response.url())
  })
  const height = () =>
    phone.top.locator('img').evaluate((picture: HTMLImageElement) => picture.naturalHeight / 1000)

  await phone.tap('Handout')
  await phone.top.getByText('8 pages').waitFor()
  await expect.poll(height).toBeCloseTo(297 / 210, 1)
  await phone.tap('Next')
  await phone.top.getByAltText('Page 2').waitFor()
  await phone.tap('Plain')
  await phone.top.getByText('1 pages').waitFor()
  await expect.poll(height).toBeCloseTo(2 / 3, 1)
  expect(tables.length).toBeGreaterThan(0)
  await phone.shot('pdf')
  await phone.page.context().route('**/pdf.worker*', request => request.abort())
  await phone.tap('Handout')
  await phone.top.getByText('has not come').waitFor()
  await phone.page.context().unroute('**/pdf.worker*')
  await phone.tap('Damaged')
  await phone.top.getByText('InvalidPDFException').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
