import { expect, test } from 'vitest'
import { MarkupParser } from './MarkupParser.ts'
import type { RichStyle } from './RichStyle.ts'

const look = ({ style }: RichStyle) => Object.values(style ?? {}).join(' ')
const brief = (runs: RichStyle[]) => runs.map(run => `${run.type}(${run.text})${look(run)}`)

test.each([
  ['', ['normal()']],
  ['plain<br>text<br/>', ['normal(plain\ntext)']],
  ['a<b>b</b>c', ['normal(a)', 'bold(b)700', 'normal(c)']],
  ['<b>a<i>b</i>c</b>', ['normal(a)700', 'italics(b)700 italic', 'normal(c)700']],
  ['<u>a</u><u2>b</u2>', ['underline(a)underline', 'underlines(b)underline double']],
  ['<b>x', ['normal(x)']],
  ['<x>y</x>', ['normal(<x>y</x>)']],
  ['<b>a<b>b</b>c</b>', ['bold(ab)700', 'normal(c)']],
  ['</b>x<b>y</b>', ['normal(x)', 'bold(y)700']],
  ['[go/went] home', ['color(go)', 'normal( home)']],
  ['[and\\or/x] [note]', ['color(and/or)', 'normal( [note])']],
  ['[@Tom/Bob][@Tom: hi/x]', ['color(@Tom)#999999', 'color(Tom: hi)#999999']],
  ['<c>Title</c>', ['center(Title)']],
  ['<c>A <b>B</b></c>', ['center(A <b>B</b>)']],
  ['<ruby>中<rt>zhōng</rt></ruby>', ['ruby(中<rt>zhōng</rt>)']],
  ['<blockquote>Dear Tom,</blockquote>', ['normal(\t\t\t\t\tDear Tom,)']],
  ['{read?red/r eh d} it', ['normal(read it)']],
  ['I <t>1</t> a<image:1>', ['normal(I )', 'blank(<t>1</t>)', 'normal( a)', 'image(<image:1>)']],
])('%j is cut into %j', (text, runs) => {
  expect(brief(MarkupParser.getRichStyleList(text))).toEqual(runs)
})

test('marks that cross show every letter once', () => {
  const runs = MarkupParser.getRichStyleList('<b>a<i>b</b>c</i>d')
  expect(brief(runs)).toEqual(['normal(a)700', 'italics(b)700 italic', 'normal(cd)'])
})

test('a blank or a pinyin word with tags inside stays one thing', () => {
  const runs = MarkupParser.getRichStyleList('<t><b>1</b></t><ruby><b>中</b><rt>zhōng</rt></ruby>')
  expect(runs.map(run => run.type)).toEqual(['blank', 'ruby'])
})

test('a replaced alternative is known by its place in the run', () => {
  const [run] = MarkupParser.getRichStyleList('[go/went] home')
  expect(run?.findRemoveTextRangeBy(2)?.toJson()).toEqual({ start: 0, end: 2, text: 'go' })
  expect(run?.findRemoveTextRangeBy(3)).toBeNull()
})

test.each([
  ['Hi!.', { removePunctuation: true }, 'Hi'],
  ['Hi..', { removePunctuation: true }, 'Hi.'],
  ['中<rt>zhōng</rt>国', { removeRt: true }, '中国'],
  ['<b>I</b> [go/went]', { isOriginalText: true }, 'I went'],
  ['<b>I</b> [go/went]', { isOriginalText: true, returnRef: false }, 'I go'],
])('%j with %j is plainly %j', (text, options, plain) => {
  expect(MarkupParser.convertRemoveLabel(text, options)).toBe(plain)
})
