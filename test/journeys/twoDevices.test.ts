import { expect, test } from 'vitest'
import { count, preview, record, startDubbing } from './dubs.ts'
import { Phone } from './Phone.ts'
import { button, read, row } from './readAloud.ts'

const question = '这份练习已经在其他设备上提交过，要用这里的作答代替吗？'

interface Kind {
  name: string
  bag: string
  item: string
  /** What the phone has from before. */
  store?: (score: number) => Record<string, unknown>
  /** Answers all, but does not hand in. */
  answer(phone: Phone, score: number): Promise<void>
  handIn(phone: Phone): Promise<unknown>
  /** How the first device hands in, if not by the way back. */
  handInLater?(phone: Phone): Promise<unknown>
  /** Where the first device is started anew meanwhile: from the opened item to where its answers go out. */
  goOn?(phone: Phone): Promise<unknown>
  /** What opens by itself to show the better answers. */
  report?: boolean
  /** How they show on the page below it. */
  better: string | RegExp
}

const handInByBack = (phone: Phone) => phone.back()

const wayOf = (phone: Phone, way: string) =>
  phone.top.getByRole('listitem').filter({ hasText: way }).getByRole('button').last()

/** The phone has the others from before. */
async function readLastWord(phone: Phone, { count, score }: { count: number; score: number }) {
  await row(phone, `^${count - 1}/${count}`).waitFor()
  await phone.setSpeech({ score })
  await read(phone)
  await row(phone, `^${count}/${count}`).waitFor()
}

async function readSentence(phone: Phone, score: number) {
  await phone.setSpeech({ score })
  await phone.tapUntil(button(phone, '点击录音').first(), button(phone, /正在录音/).first())
  await phone.page.waitForTimeout(1000)
  await button(phone, /正在录音/)
    .first()
    .tap()
  await phone.see(`${score}.0`)
}

const kinds: Kind[] = [
  {
    name: 'a text',
    bag: '课文朗读与背诵',
    item: '第一句',
    async answer(phone, score) {
      await wayOf(phone, '逐句跟读').tap()
      await readSentence(phone, score)
    },
    handIn: phone => phone.tap('提交（已读：1句）'),
    report: true,
    better: '95分',
  },
  {
    name: 'a paper',
    bag: '书面作业',
    item: '每日一练',
    async answer(phone, score) {
      await phone.tap('开始答题')
      await phone.tap(score > 60 ? 'B. waters' : 'A. water')
      await phone.tap('下一题')
      await phone.top.locator('input:visible, textarea:visible').first().pressSequentially('Under.')
    },
    handIn: phone => phone.tap('返回'),
    better: '4.0/4.0分',
  },
  {
    name: 'a practice after listening',
    bag: '听力磨耳朵',
    item: '随身听练习',
    store: () => ({ 'walkmanPractice_1001_listening-practice_listen-lighthouse': '1' }),
    async answer(phone, score) {
      await phone.top.getByRole('tab', { name: '练习' }).tap()
      await row(phone, '跟读三句话').tap()
      for (const count of [1, 2, 3]) {
        if (count > 1) await row(phone, `第${count}/3句`).tap({ position: { x: 40, y: 10 } })
        await readSentence(phone, score)
        await phone.see(`提交（已读：${count}句）`)
      }
    },
    handIn: phone => phone.tap('提交（已读：3句）'),
    report: true,
    better: '95分',
  },
  {
    name: 'a dub',
    bag: '七年级上册第三单元',
    item: '趣味配音 小小风筝',
    async answer(phone, score) {
      await phone.setSpeech({ score })
      await startDubbing(phone)
      for (let index = 0; index < count; index++) await record(phone, index)
      await preview(phone, count).tap()
      await phone.arrivedAt('ExpandDubVideoReviewPage')
    },
    handIn: phone => phone.tap('提交作业'),
    handInLater: phone => phone.tap('提交作业'),
    better: '95.0',
  },
  {
    name: 'a symbol',
    bag: '七年级上册第三单元',
    item: '认识音标',
    store(score) {
      const wordReading = ['cat', 'bag'].map(name => ({ id: `w-${name}`, name, score: `${score}.0` }))
      return { 'symbols_homework_answer_1001_type-2': JSON.stringify({ wordReading, wordReadingTime: 60 }) }
    },
    async answer(phone, score) {
      await phone.tap('开始练习')
      await readLastWord(phone, { count: 3, score })
    },
    handIn: phone => phone.back(),
    async goOn(phone) {
      await phone.tap('开始练习')
      await row(phone, '^3/3').waitFor()
      await phone.back()
    },
    better: /95/,
  },
  {
    name: 'a phonetic practice',
    bag: '音标小课堂',
    item: '音标计划小练习',
    async answer(phone, score) {
      await phone.tap('fish')
      await phone.tap('下一题')
      await readSentence(phone, score)
      await phone.tap('下一题')
      for (const piece of ['f', 'i', 'sh']) await phone.tap(piece)
      await phone.tap('提交')
      await phone.see('3/3')
    },
    handIn: phone => phone.tap('完成'),
    async goOn(phone) {
      await phone.tap('继续作答')
      await phone.tap('完成')
    },
    report: true,
    better: /65/,
  },
  {
    name: 'words',
    bag: '七年级上册第三单元',
    item: '第三单元单词',
    store: score => {
      const wordReading = ['bamboo', 'breakfast', 'bridge', 'flower'].map(wordName => ({
        wordId: `w-${wordName}`,
        wordName,
        score,
      }))
      return { 'word_answer_linxiaoyu_type-7': JSON.stringify({ wordReading, wordReadingTime: 60 }) }
    },
    async answer(phone, score) {
      await wayOf(phone, '朗读单词').tap()
      await readLastWord(phone, { count: 5, score })
    },
    handIn: phone => phone.back(),
    async goOn(phone) {
      await phone.tap('重新作答')
      await phone.tap('继续作答')
    },
    better: '95分',
  },
]

test.each(kinds)(
  'old answers on one device replace no better ones from another unasked: $name',
  {
    timeout: 120_000,
  },
  async ({ name, bag, item, store, answer, handIn, handInLater, goOn, report, better }) => {
    const open = async (phone: Phone) => {
      await phone.openHomework()
      await row(phone, bag).tap()
      await row(phone, item).tap()
    }
    let first = await Phone.open({ pupil: 'junior', store: store?.(55) ?? {} })
    await open(first)
    await answer(first, 55)

    const second = await Phone.open({ pupil: 'junior', beside: first, store: store?.(95) ?? {} })
    await open(second)
    await answer(second, 95)
    await handIn(second)
    await expect.poll(async () => Object.keys(await first.answers())).toHaveLength(1)
    const answers = await first.answers()

    if (goOn) {
      first = await first.kill()
      await open(first)
      await goOn(first)
    } else {
      // Hours later it comes out of the pocket.
      await first.screen.locator('body').evaluate(() => {
        const now = Date.now.bind(Date)
        Date.now = () => now() + 3_600_000
      })
      await (handInLater ?? handInByBack)(first)
    }
    await first.see(question)
    await first.tap('不代替')
    if (report) {
      await first.arrivedAt('ReportWebViewPage')
      await first.back()
    }
    await first.see(better)
    await first.shot(`twoDevices ${name}`)
    expect(await first.answers()).toEqual(answers)
    expect([...first.errors, ...second.errors]).toEqual([])
    await first.close()
    await second.close()
  },
)
