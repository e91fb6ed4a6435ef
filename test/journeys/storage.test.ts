import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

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
  const slice = { path: file, offset: 2, length: 3 }
  expect(await phone.call('velmoStudent.File', 'read', slice)).toBe(btoa('rec'))
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('pictures and videos come from the album of the host, or else from the web view', async () => {
  const phone = await Phone.open({ sample: 'storage' })
  const pickInHost = async (button: string, choice: string) => {
    const said = run(phone, button)
    await phone.page.getByRole('button', { name: choice }).click()
    return said
  }
  expect(await pickInHost('pick pictures', 'Two pictures')).toMatch(/^\S+\.jpg \S+\.jpg$/)
  expect(await pickInHost('pick video', 'A video')).toMatch(/\.mp4$/)
  expect(await pickInHost('pick pictures', '‹ Back')).toBe('none')

  await phone.next('velmoStudent.Method', 'pickMedia', { unhandled: true })
  const dialog = phone.page.waitForEvent('filechooser')
  const said = run(phone, 'pick pictures')
  await (await dialog).setFiles('standin/backend/media/cover-kite.jpg')
  const sizeOf = async (url: string) => (await (await fetch(url)).blob()).size
  const size = await phone.page.evaluate(sizeOf, await said)
  // It was 9 kB large before it was made smaller.
  expect(size).toBeGreaterThan(500)
  expect(size).toBeLessThan(5000)
  expect(phone.errors).toEqual([])
  await phone.close()
})
