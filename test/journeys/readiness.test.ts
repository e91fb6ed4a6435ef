import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

const engine = 'flutter_evaluate_plugin'

test('a reading screen readies the storage and the engine, offers to try again, and can be left', async () => {
  const phone = await Phone.open({ sample: 'readiness' })
  const ready = phone.top.getByText('Ready to read')

  await phone.next('flutter_vlBaseMC_plugin', 'Init', {
    reply: { error: { code: 7, message: 'no buckets' } },
    times: 2,
  })
  await phone.next(engine, 'initSDK', { reply: false, times: 2 })
  await phone.tap('Read')
  await phone.top.getByText('no buckets(7)').waitFor()
  await phone.top.getByText('OSS上传功能异常，请重试').waitFor()
  await phone.tap('取消')
  await phone.tap('Read')
  await phone.tap('确定')
  const failure = phone.top.getByText('很抱歉，评测功能初始化失败，请尝试重新初始化后再操作')
  await failure.waitFor()
  await phone.tap('取消')
  await phone.top.getByRole('button', { name: 'Read' }).waitFor()

  await phone.tap('Read')
  await failure.waitFor()
  await phone.tap('初始化')
  await ready.waitFor()
  const started = (await phone.calls(engine, 'initSDK')).length
  await phone.back()
  await phone.tap('Read')
  await ready.waitFor()
  expect((await phone.calls(engine, 'initSDK')).length).toBe(started)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('recording waits for the permission, and members’ features for the login', async () => {
  const phone = await Phone.open({ sample: 'readiness' })
  await phone.next(engine, 'authorityRecord', { reply: false, times: 2 })
  await phone.tap('Record')
  await phone.tap('已开放权限')
  await phone.tap('已开放权限')
  await phone.tap('Record')
  await expect.poll(() => phone.top.locator('output').textContent()).toBe('false,true')

  await phone.next('velmoStudent.Method', 'nativePath', { reply: { error: { code: 9, message: 'busy' } } })
  await phone.tap('Members only')
  await phone.top.getByText('您现在是游客身份，请登录后再使用此功能。').waitFor()
  await phone.tap('去登录')
  await phone.top.getByText('busy(9)').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
