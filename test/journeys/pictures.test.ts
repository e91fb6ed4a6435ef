import { crc32, deflateSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { Phone } from './Phone.ts'

/** A small PNG file, all black, that would take 400 MB once its pixels are in memory. */
function hugePicture(): Buffer {
  const side = 10_000
  const number = (value: number) => Buffer.from(Uint32Array.of(value).buffer).swap32()
  const part = (name: string, data: Buffer) => {
    const content = Buffer.concat([Buffer.from(name), data])
    return Buffer.concat([number(data.length), content, number(crc32(content))])
  }
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    part('IHDR', Buffer.concat([number(side), number(side), Buffer.of(1, 0, 0, 0, 0)])),
    part('IDAT', deflateSync(Buffer.alloc(side * (1 + side / 8)))),
    part('IEND', Buffer.alloc(0)),
  ])
}

test('a picture is fetched once, and again when it failed or its file is damaged', async () => {
  const phone = await Phone.open({ sample: 'pictures' })
  const picture = (name: string) => phone.screen.locator(`[data-picture=${name}] img`)
  /** What was asked of the network since the last look. */
  let seen = 0
  const requested = async () => {
    const calls = await phone.calls('velmoStudent.Http', 'request')
    const names = calls.slice(seen).map(({ args }) => String(Object(args).url).split('/').at(-1))
    seen = calls.length
    return names.sort()
  }
  const isShown = (name: string) =>
    expect.poll(() => picture(name).getAttribute('src'), { message: name }).toMatch(/^blob:/)
  const isPlaceholder = (name: string) =>
    expect.poll(() => picture(name).getAttribute('src'), { message: name }).toMatch(/^data:/)

  await isShown('cover')
  await isPlaceholder('missing')
  expect(await requested()).toEqual([
    'avatar-boy.jpg',
    'avatar-girl.jpg',
    'banner-reading.jpg',
    'cover-kite.jpg',
    'none.jpg',
  ])
  await phone.shot('pictures')

  // After a new start only the missing one is asked for again.
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await isShown('cover')
  await expect.poll(requested).toEqual(['none.jpg'])

  // A Wi-Fi log-in page in place of the picture is not kept.
  await phone.tap('Damage the file')
  const loginPage = { status: 200, headers: {}, body: btoa('<html>Log in</html>') }
  await phone.next('velmoStudent.Http', 'request', { reply: loginPage, times: 2 })
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await expect.poll(async () => (await phone.calls('velmoStudent.Http', 'request')).length).toBe(seen + 2)
  expect(await requested()).toEqual(['cover-kite.jpg', 'none.jpg'])
  await phone.page.getByRole('button', { name: 'Restart module' }).click()
  await isShown('cover')
  expect(await requested()).toContain('cover-kite.jpg')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('pictures fill the screen, are zoomed and moved, and then swiped; a tap closes them', async () => {
  const phone = await Phone.open({ sample: 'zoom' })
  const { top, page } = phone
  const left = async () => Math.round((await top.locator('img').first().boundingBox())?.x ?? 0)
  const at = (place: string) => top.getByText(place, { exact: true }).waitFor()
  const picture = top.locator('img').first()

  // One that would fill the phone's memory is as good as none.
  const reply = { status: 200, headers: {}, body: hugePicture().toString('base64') }
  await phone.next('velmoStudent.Http', 'request', { reply })
  await phone.tap('One')
  await phone.tap('图片加载失败')

  await phone.tap('Gallery')
  await at('2/4')
  await picture.waitFor()
  const edge = (await page.locator('iframe[title=module]').boundingBox())?.x ?? 0
  await expect.poll(left).toBe(edge)
  await phone.tapTwice(picture)
  await expect.poll(left).toBeLessThan(edge - 200)
  // Too far for one swipe, which moves the picture only.
  await phone.swipe([60, 400], [300, 400], 100)
  await at('2/4')
  await expect
    .poll(async () => {
      await phone.swipe([60, 400], [300, 400], 100)
      return top.getByText('1/4', { exact: true }).count()
    })
    .toBe(1)
  await picture.tap()
  await top.getByText('Tall').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
