import { expect, inject, test } from 'vitest'
import { dubDetails, dubs } from '../../standin/backend/dubs.ts'
import { openDub } from './dubs.ts'
import { Phone } from './Phone.ts'

/** A film whose sentences are over at once. */
function shortFilm() {
  const dub = dubs[0]
  if (!dub) throw new Error('no film')
  const { sentences, ...film } = dubDetails(dub, inject('standins').backend)
  const short = sentences.map(each => ({ ...each, sectionEndTime: each.sectionBeginTime + 0.2 }))
  return JSON.stringify({ state: 11, data: { ...film, sentences: short } })
}

/** Opens, records and leaves again and again, from within the page: no tap waits for the test. */
const dubAgain = (phone: Phone, times: number) =>
  phone.screen.locator('body').evaluate(async (body, count) => {
    const find = (name: string) =>
      [...body.querySelectorAll<HTMLElement>('[data-route]:not([inert]) button')].find(
        button => button.getAttribute('aria-label') === name || button.textContent === name,
      )
    const until = async (isSo: () => unknown) => {
      while (!isSo()) await new Promise(resolve => setTimeout(resolve, 10))
    }
    const tap = async (name: string) => {
      await until(() => find(name))
      find(name)?.click()
    }
    for (let dub = 0; dub < count; dub++) {
      await until(() => find('播放'))
      await tap('开始配音')
      await tap('点击录音')
      await until(() => !find('点击录音'))
      await until(() => find('点击录音'))
      // Nobody can leave while a reading is scored, and its first moment shows no sign of that.
      await until(() => {
        if (!body.querySelector('[role=progressbar]')) find('返回')?.click()
        return find('确定')
      })
      await tap('确定')
    }
  }, times)

test('after fifty dubs no film, sound or recording is left', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await phone.page.emulateMedia({ reducedMotion: 'reduce' })
  await phone.trouble({ path: '/apiv2/student/dub/getBaseExerciseDetailForApp', raw: shortFilm() })
  await openDub(phone)
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  await dubAgain(phone, 50)
  await phone.arrivedAt('ExpandDubVideoDetailPage')
  await phone.top.getByRole('button', { name: '播放', exact: true }).waitFor()
  expect(await phone.alive('HTMLVideoElement')).toBe(1)
  expect(await phone.alive('HTMLAudioElement')).toBeLessThanOrEqual(1)
  for (const method of ['start', 'end']) {
    expect(await phone.calls('flutter_evaluate_plugin', method)).toHaveLength(50)
  }
  expect(phone.errors).toEqual([])
  await phone.close()
}, 300_000)
