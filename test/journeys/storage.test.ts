import { afterAll, expect, test } from 'vitest'
import { closeBrowser, Phone } from './Phone.ts'

afterAll(closeBrowser)

/** Enters a name or an address, taps a button and gives what the sample then says. */
async function run(phone: Phone, button: string, name = ''): Promise<string> {
  await phone.top.getByLabel('name').fill(name)
  await phone.tap(button)
  const output = phone.top.locator('output')
  await output.filter({ hasNotText: /^…?$/ }).waitFor()
  return output.innerText()
}

test('an answer document is uploaded and read back, from the phone once it is known there', async () => {
  const phone = await Phone.open({ sample: 'storage' })
  const url = await run(phone, 'upload answer')
  expect(url).toMatch(/^http:\/\/velmo-answers\.localhost:\d+\/\d+\.info$/)
  for (let reading = 0; reading < 2; reading++)
    expect(await run(phone, 'load answer', url)).toBe('{"score":98}')
  expect(await phone.calls('flutter_vlBaseMC_plugin', 'loadDataText')).toHaveLength(1)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('an upload that breaks off says so and succeeds when repeated; so does a download', async () => {
  const phone = await Phone.open({ sample: 'storage', system: 'ios' })
  const path = '/velmo-recordings/broken.wav'
  // A browser sends a request by itself a second time when a connection that it kept open breaks.
  await phone.trouble({ path, drop: true, times: 9 })
  expect(await run(phone, 'upload recording', 'broken')).toContain('上传或下载中断')
  await phone.trouble({ path, times: 0 })
  const url = await run(phone, 'upload recording', 'broken')
  expect(url).toContain('broken.wav')

  await phone.trouble({ path, cut: true })
  expect(await run(phone, 'download', url)).toBe('null')
  const file = await run(phone, 'download', url)
  expect(file).toMatch(/^library\/audio\/[\da-f]{32}\.wav$/)
  expect(await run(phone, 'download', url)).toBe(file)
  expect(await phone.calls('velmoStudent.Http', 'request')).toHaveLength(2)
  expect(await phone.call('velmoStudent.File', 'read', { path: file })).toBe(btoa('a recording'))
  expect(phone.errors).toEqual([])
  await phone.close()
})
