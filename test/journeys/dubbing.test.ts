import { expect, test } from 'vitest'
import { count, openDub, openShortDub, preview, read, record, startDubbing } from './dubs.ts'
import { Phone } from './Phone.ts'
import { watchPlayers } from './watchPlayers.ts'

/** A busy machine shows a frame late now and then. What is wrong is off by more, or for longer. */
function areTogether(drifts: readonly number[]) {
  expect(drifts.length).toBeGreaterThan(10)
  expect(Math.max(...drifts)).toBeLessThan(300)
  expect(drifts.filter(drift => drift > 100).length).toBeLessThan(drifts.length / 4)
}

/** How far the lips are off the voice, in milliseconds, from the first moment that both are there. */
const lipDrifts = (phone: Phone, time = 1500) =>
  phone.top.evaluate(async (_, length) => {
    const players: HTMLMediaElement[] = Reflect.get(window, 'players')
    const playing = (type: typeof HTMLVideoElement | typeof HTMLAudioElement) =>
      players.find(player => player instanceof type && !player.paused && player.playbackRate > 0)
    const drifts: number[] = []
    for (const start = performance.now(); performance.now() - start < length; ) {
      await new Promise(resolve => setTimeout(resolve, 20))
      const [film, sound] = [playing(HTMLVideoElement), playing(HTMLAudioElement)]
      if (film && sound) drifts.push(Math.abs(film.currentTime - sound.currentTime) * 1000)
    }
    return drifts
  }, time)

/** How far the silent film is off the recording that runs, by the bar that shows its time. */
const recordingDrifts = (phone: Phone, [begin, end]: readonly [number, number]) =>
  phone.top.locator('li[aria-current=true]').evaluate(
    async (card, [from, to]) => {
      const players: HTMLMediaElement[] = Reflect.get(window, 'players')
      const drifts: number[] = []
      let before = ''
      while (drifts.length < 15) {
        await new Promise(resolve => setTimeout(resolve, 5))
        const bar = card.querySelector<HTMLElement>('time + div > div')?.style.transform ?? ''
        const film = players.find(player => player instanceof HTMLVideoElement && player.isConnected)
        const share = Number(/[\d.]+/.exec(bar)?.[0] ?? 0)
        if (bar === before || share === 0 || !film) continue
        before = bar
        drifts.push(Math.abs(from + share * (to - from) - film.currentTime) * 1000)
      }
      return drifts
    },
    [begin, end] as const,
  )

test('a pupil dubs a film as homework: the voice fits the lips, and the score is in the bag', async () => {
  const phone = await Phone.open({ pupil: 'junior' })
  await watchPlayers(phone)
  await openDub(phone)
  await startDubbing(phone)
  await record(phone, 0)
  // The phone takes its time to record, and the film waits for it.
  await phone.next('flutter_evaluate_plugin', 'start', { delay: 700 })
  const take = record(phone, 1)
  await phone.top.locator('li[aria-current=true]').getByText('Wow').waitFor()
  areTogether(await recordingDrifts(phone, [2.25, 4.9]))
  await take
  for (const index of [2, 3, 4]) await record(phone, index)
  await preview(phone, count).tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')

  await phone.tap('播放')
  areTogether(await lipDrifts(phone))
  await phone.tap('暂停')
  // The bar shows while the film stands.
  await phone.swipe([90, 234], [190, 234])
  areTogether(await lipDrifts(phone))
  await phone.tap('暂停')
  await phone.tap('查看详情')
  await phone.arrivedAt('ExpandDubVideoReviewSentenceDetailPage')
  await phone.top
    .getByText('100.0分')
    .or(phone.top.getByText(/^\d+\.\d分$/))
    .first()
    .waitFor()
  await phone.back()
  await phone.arrivedAt('ExpandDubVideoReviewPage')
  await phone.top.evaluate(() => {
    const play = HTMLVideoElement.prototype.play
    HTMLVideoElement.prototype.play = async function () {
      await new Promise(resolve => setTimeout(resolve, 600))
      return play.call(this)
    }
  })
  await phone.tap('播放')
  areTogether(await lipDrifts(phone, 2500))

  await phone.tap('提交作业')
  await phone.arrivedAt('ExpandDubHomeworkAnswerDetailPage')
  await phone.top.getByText('重新配音').waitFor()
  await phone.back()
  await phone.arrivedAt('TaskBagDetailsPage')
  const row = phone.top.getByRole('button', { name: '趣味配音 小小风筝' })
  await row.getByText(/\d分/).waitFor()
  const { wasteTime: seconds } = Object((await phone.answers())['dub type-8'])
  expect(seconds).toSatisfy(time => time > 5 && time < 1000)
  expect(phone.errors).toEqual([])
  await phone.close()
})

/** What the back end holds of the pupil's own. */
async function ownWorks(phone: Phone) {
  const all = await phone.page.evaluate(() => window.standin.steerBackend('dubWorks'))
  return (Array.isArray(all) ? all : []).filter(({ studentId }) => studentId === '1001')
}

test('whenever the app ends, the takes are there again, and the homework is handed in once', async () => {
  let phone = await Phone.open({ pupil: 'junior' })
  const comeBack = async () => {
    phone = await phone.kill()
    await openDub(phone)
  }
  await openDub(phone)
  await startDubbing(phone)
  await record(phone, 0)

  // After a take.
  await comeBack()
  await startDubbing(phone)
  await preview(phone, 1).waitFor()

  // During an upload: the take has its score already.
  await phone.next('flutter_vlBaseMC_plugin', 'uploadFile', { silent: true })
  await read(phone, 1)
  await comeBack()
  await startDubbing(phone)
  await preview(phone, 2).waitFor()

  // During the mix.
  for (const index of [2, 3, 4]) await record(phone, index)
  await phone.next('velmoStudent.Method', 'audioClip.mergeAndStitching', { silent: true })
  await preview(phone, count).tap()
  await phone.screen.getByText('配音合成中，请稍后').waitFor()
  await comeBack()
  await startDubbing(phone)
  await preview(phone, count).tap()

  // Before the submission.
  await phone.arrivedAt('ExpandDubVideoReviewPage')
  await comeBack()
  await startDubbing(phone)
  await preview(phone, count).tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')

  // A refusal has a way back to the takes.
  const path = '/apiv2/student/homework/saveVideoAnswer'
  await phone.trouble({ path, raw: '{"state":30,"note":"老师正在批改，请稍后再交"}' })
  await phone.tap('提交作业并保存作品')
  await phone.toasted('老师正在批改，请稍后再交')
  await phone.tap('返回')
  await phone.tap('确定')
  await phone.arrivedAt('ExpandDubVideoRecordingPage')
  await preview(phone, count).tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')

  // After the submission, before the answer to it.
  await phone.trouble({ path, mute: true })
  await phone.tap('提交作业并保存作品')
  await expect.poll(() => ownWorks(phone)).toHaveLength(1)
  await comeBack()
  await phone.arrivedAt('ExpandDubHomeworkAnswerDetailPage')
  await phone.tap('重新配音')
  await phone.tap('确定')
  await phone.arrivedAt('ExpandDubVideoRecordingPage')
  await phone.requests('/apiv2/student/homework/getVideoAnswerByStudent')
  await preview(phone, 0).waitFor()
  expect(await ownWorks(phone)).toHaveLength(1)
  await phone.close()
}, 180_000)

test('a work is saved once, also when the app ends before the answer comes', async () => {
  let phone = await Phone.open({ pupil: 'junior', model: 'Tablet 768' })
  await openShortDub(phone)
  await startDubbing(phone)
  await phone.page.evaluate(() => window.standin.phone.allowOrientations(['landscapeLeft']))
  await record(phone, 0)
  const next = phone.top.getByText('预览(1/1)')
  // Also a tablet held sideways shows the way on.
  expect(await phone.isInReach(next)).toBe(true)
  await next.tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')
  await phone.trouble({ path: '/apiv2/student/dubWorks/add', mute: true })
  await phone.tap('保存作品并发布')
  await expect.poll(() => ownWorks(phone)).toHaveLength(1)
  phone = await phone.kill()
  await openShortDub(phone)
  await startDubbing(phone)
  // The phone asks whether the work has arrived, and begins anew.
  await expect.poll(() => phone.requests('/apiv2/student/dubWorks/selectPageByStudent')).not.toEqual([])
  await phone.top.getByText('预览(0/1)').waitFor()
  await record(phone, 0)
  await phone.top.getByText('预览(1/1)').tap()
  await phone.arrivedAt('ExpandDubVideoReviewPage')
  expect(await ownWorks(phone)).toHaveLength(1)
  await phone.close()
})
