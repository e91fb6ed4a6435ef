import { type ReactNode, useReducer, useState } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { BlankFillInfo, BlankFillType } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import { BlankFillResult } from '@/plugins/base_ui/widgets/textspan/BlankFillResult.ts'
import { type BlankFillState, BlankInfo } from '@/plugins/base_ui/widgets/textspan/BlankInfo.tsx'
import { ImageSpanInfo } from '@/plugins/base_ui/widgets/textspan/ImageSpanInfo.ts'
import { RichWord } from '@/plugins/base_ui/widgets/textspan/RichWord.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { VLRichText } from '@/plugins/base_ui/widgets/textspan/VLRichText.tsx'
import { WordItemScore } from '@/plugins/base_ui/widgets/textspan/WordItemScore.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import styles from './richText.module.css'

const Page = ({ children }: { children: ReactNode }) => <div className={styles.page}>{children}</div>

function Text({ head, children }: { head?: string; children: ReactNode }) {
  return (
    <>
      {head && <h2 className={styles.head}>{head}</h2>}
      <p className={styles.text}>{children}</p>
    </>
  )
}

const picture = (height: number | null) =>
  new ImageSpanInfo('https://cdn.velmo.example/media/cover-kite.jpg', null, height)

const letter = `<c><b>A Day in the Park</b></c><br><blockquote>Dear Tom,</blockquote><br>Last <i>Sunday</i> my family [went/go] to the <u>People's Park</u>. My little sister <u2>loved</u2> the swing, and I drew a picture of her.<br><image:1><br>The word 公园 is read <ruby>公<rt>gōng</rt></ruby><ruby>园<rt>yuán</rt></ruby>. <b>Will you come <i>with us</i> next time?</b><br><r>Yours,</r><r>Li Hua</r>`

const dialogue =
  '[@Tom: /x]Where are you going this afternoon?<br>[@Li Hua: /x]I am going to the library with my best friend. 我们要去图书馆借几本关于恐龙的英文绘本。'

function Reading() {
  const [tapped, setTapped] = useState('')
  return (
    <Page>
      <Text>
        {TextSpanUtils.getSpan(letter, {
          imageInfo: [picture(160)],
          imageSpanCallback: () => setTapped('picture'),
        })}
      </Text>
      <Text head="Dialogue">
        {TextSpanUtils.getSpanList(TextSpanUtils.getRichStyleList(dialogue), { onTapBlock: setTapped })}
      </Text>
      <output>{tapped}</output>
    </Page>
  )
}

const results = [
  BlankFillResult.correct,
  BlankFillResult.incorrect,
  BlankFillResult.correctPartHalf,
  BlankFillResult.notFilled,
]

const stateCases: [text: string | null, state: BlankFillState, result: BlankFillResult | null][] = [
  [null, 'normal', null],
  ['library', 'normal', null],
  ['library', 'editing', null],
  ...results.map((result): [string | null, BlankFillState, BlankFillResult] => [
    result.text === '未作答' ? null : 'library',
    'reviewing',
    result,
  ]),
]

const stateNames = ['空白', '已填', '编辑中', ...results.map(result => result.text)]

function inAllStates(make: (text: string | null) => BlankInfo, number: number | null) {
  return stateCases.map(([text, state, fillResult], index) => {
    const blank = Object.assign(make(text), { state, fillResult, number: number && number + index })
    if (blank instanceof BlankFillInfo) blank.enabled = state !== 'reviewing'
    return blank
  })
}

const stateText = stateNames.map(name => `${name} I go to the <t>1</t> on Sunday.`).join('<br>')

const choice = (text: string | null) => new BlankInfo('请选择', text)
const fill = (text: string | null) =>
  Object.assign(new BlankFillInfo(null, { text, width: 80 }), { placeholder: '请填空', radius: 6 })

export const richTextStates: RouteBuilder = () => (
  <Page>
    <Text head="Choice">{TextSpanUtils.getSpan(stateText, { blankInfo: inAllStates(choice, null) })}</Text>
    <Text head="Choice, numbered">
      {TextSpanUtils.getSpan(stateText, {
        blankInfo: inAllStates(text => Object.assign(choice(text), { radius: 6 }), 1),
      })}
    </Text>
    <Text head="Fill in">{TextSpanUtils.getSpan(stateText, { blankInfo: inAllStates(fill, null) })}</Text>
    <Text head="Fill in, numbered">
      {TextSpanUtils.getSpan(stateText, { blankInfo: inAllStates(fill, 8) })}
    </Text>
  </Page>
)

const passage =
  '<c><b>My School Day</b></c><br>I get up at seven <t>1</t> every morning. After <t>2</t>, I walk to school with my friend. My favourite <t>3</t> is English, because our teacher tells us <t>4</t> stories. 放学以后，我和朋友们一起<t>5</t>，然后回家。'

const answers = ["o'clock", 'breakfast', 'subject', 'interesting', '踢足球']

function Fill() {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const [log, setLog] = useState<string[]>([])
  const [blanks] = useState(() => {
    const list: BlankFillInfo[] = answers.map((answer, index) =>
      Object.assign(new BlankFillInfo(answer, { width: 100 }), {
        placeholder: '请填空',
        radius: 6,
        number: index + 1,
      }),
    )
    const sentence = Object.assign(new BlankFillInfo('Where are you from?'), {
      placeholder: '请输入正确答案',
      radius: 12,
      width: ScaleEdgeInset.getScreenWidth() - 36,
      height: 100,
      fillType: new BlankFillType(10),
      contentPadding: { left: 15, right: 15, top: 10, bottom: 10 },
      textAlign: 'start' as const,
    })
    list.push(sentence)
    list.forEach((blank, index) => {
      blank.onEditingComplete = (_, isDone) => {
        blank.getFillResult([blank.infoId ?? ''], null, { saveResult: true })
        setLog(lines => [
          ...lines,
          `${index + 1} ${isDone ? 'done' : 'left'} ${blank.text} ${blank.fillResult?.text}`,
        ])
        const next = list[index + 1]
        if (isDone && next) next.requestFocus()
        else if (isDone) blank.focusNode.unfocus()
      }
    })
    return list
  })
  const check = () => {
    for (const blank of blanks) {
      blank.getFillResult([blank.infoId ?? ''], null, { saveResult: true })
      Object.assign(blank, { state: 'reviewing', enabled: false })
    }
    redraw()
  }
  return (
    <Page>
      <Text>{TextSpanUtils.getSpan(passage, { blankInfo: blanks })}</Text>
      <Text>{TextSpanUtils.getSpan('6. 你来自哪里？<br><t>6</t>', { blankInfo: blanks.slice(5) })}</Text>
      <button type="button" onClick={check}>
        检查
      </button>
      <output style={{ whiteSpace: 'pre-line' }}>{log.join('\n')}</output>
    </Page>
  )
}

const poem =
  '<c><b>The Little Star</b></c><br>        Twinkle, twinkle, little star, how I wonder what you are! <i>Up above</i> the world so high, like a <u>diamond</u> in the sky.<br><ruby>星<rt>xīng</rt></ruby><ruby>星<rt>xing</rt></ruby>亮晶晶。<br><r>Jane Taylor, 1806.</r>'

function Scored() {
  const [tapped, setTapped] = useState('')
  const style = { color: '#3d454a' }
  const scores = RichWord.splitSentences(poem, 0)
    .filter(item => !/^[.!]$/.test(item.word))
    .map((item, index) => new WordItemScore(item.word, [92, 74, 88, 41][index % 4] ?? 0))
  const lines = ['We live in a big house.', 'There is a small garden behind it.', 'I like it very much.']
  const marked = lines.flatMap((line, index) => RichWord.splitSentences(line, index === 1 ? -1 : -4))
  return (
    <Page>
      <Text head="Scored">
        {TextSpanUtils.getSpanList(new VLRichText(poem, scores, style).getRichStyleList(), {
          onTapBlock: setTapped,
        })}
      </Text>
      <Text head="Sentence being read">{new VLRichText(lines.join(' '), marked, style).richText}</Text>
      <output>{tapped}</output>
    </Page>
  )
}

export const richTextReading: RouteBuilder = () => <Reading />

export const richTextFill: RouteBuilder = () => <Fill />

export const richTextScored: RouteBuilder = () => <Scored />
