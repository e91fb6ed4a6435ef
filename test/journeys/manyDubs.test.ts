import { expect, test } from 'vitest'
import { openDub, record, startDubbing } from './dubs.ts'
import { Phone } from './Phone.ts'

/** How many objects of a class the module still holds, after the browser has cleared away the others. */
async function alive(phone: Phone, name: string): Promise<number> {
  const session = await phone.page.context().newCDPSession(phone.page)
  const contexts: { id: number; origin: string }[] = []
  session.on('Runtime.executionContextCreated', ({ context }) => contexts.push(context))
  await session.send('Runtime.enable')
  const address = await phone.page.locator('iframe[title=module]').getAttribute('src')
  const { origin } = new URL(address ?? '')
  const module = contexts.find(context => context.origin === origin)
  const { result } = await session.send('Runtime.evaluate', {
    expression: `${name}.prototype`,
    ...(module ? { contextId: module.id } : {}),
  })
  const { objects } = await session.send('Runtime.queryObjects', { prototypeObjectId: result.objectId ?? '' })
  const { result: length } = await session.send('Runtime.callFunctionOn', {
    functionDeclaration: 'function () { return this.length }',
    objectId: objects.objectId ?? '',
    returnByValue: true,
  })
  await session.detach()
  return length.value
}

test('after fifty dubs no film, sound or recording is left', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await openDub(phone)
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  for (let dub = 0; dub < 50; dub++) {
    await startDubbing(phone)
    await record(phone, 0)
    await phone.call('velmoStudent.System', 'back')
    await phone.tap('确定')
  }
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  await phone.top.getByRole('button', { name: '播放', exact: true }).waitFor()
  expect(await alive(phone, 'HTMLVideoElement')).toBe(1)
  expect(await alive(phone, 'HTMLAudioElement')).toBeLessThanOrEqual(1)
  for (const method of ['start', 'end']) {
    expect(await phone.calls('flutter_evaluate_plugin', method)).toHaveLength(50)
  }
  expect(phone.errors).toEqual([])
  await phone.close()
}, 600_000)
