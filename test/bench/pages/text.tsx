import '../watchTap.ts'
import { startApp } from '@/app/startApp.tsx'
import { TextAnswerCacheModel } from '@/pages/text/cache/TextAnswerCacheModel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { TextSentenceReadingPage } from '@/pages/text/TextSentenceReadingPage.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { quickHost } from '../quickHost.ts'

const words = 'We built a kite out of paper, string and thin bamboo.'.split(' ')
const ids = Array.from({ length: 100 }, (_, index) => `s${index}`)

/** Silence, as a file. */
const sound = (() => {
  const bytes = 8000 * 4
  const head = new DataView(new ArrayBuffer(44 + bytes))
  const write = (at: number, text: string) => {
    for (const [index, letter] of [...text].entries()) head.setUint8(at + index, letter.charCodeAt(0))
  }
  write(0, 'RIFF')
  head.setUint32(4, 36 + bytes, true)
  write(8, 'WAVEfmt ')
  for (const [at, value] of [
    [16, 16],
    [24, 8000],
    [28, 8000],
    [40, bytes],
  ] as const)
    head.setUint32(at, value, true)
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    head.setUint16(at, value, true)
  write(36, 'data')
  new Uint8Array(head.buffer, 44).fill(128)
  return URL.createObjectURL(new Blob([head], { type: 'audio/wav' }))
})()

const text = ReadingData.fromJson({
  id: 'long-text',
  audioUrl: sound,
  sentences: ids.map(id => ({ id, originalText: words.join(' '), sectionEndTime: 4 })),
})

const details = words.map((char, index) => ({ char, score: 50 + index * 4, start: 0, end: 9, dur: 9 }))
const result = { overall: 82, accuracy: 82, integrity: 100, fluency: { overall: 80 }, details }

/** All but the first three have been read. */
const answerCacheModel = TextAnswerCacheModel.fromJson({
  textSentenceReading: Object.fromEntries(
    ids.slice(3).map(sentenceId => [sentenceId, { sentenceId, score: 82, ext: { result } }]),
  ),
})

const answers = {
  authorityRecord: true,
  initSDK: true,
  start: true,
  Cache: true,
  Init: { data: { endPoint: 'e.com', ossRefreshUrl: 'x', bucketConfigs: { a: { bucketName: 'a' } } } },
}
let meter: ReturnType<typeof setInterval> | undefined
quickHost(answers, (method, args, tell) => {
  const { taskId } = Object(args?.task)
  const status = (name: string, more = {}) =>
    tell('flutter_evaluate_plugin', 'statusChanged', { taskId, status: name, ...more })
  if (method === 'start') meter = setInterval(() => status('recording', { volume: 40 }), 100)
  if (method !== 'end') return
  clearInterval(meter)
  status('evaluating')
})
UserData.refreshLoggedUserData(UserData.fromJson({ id: '1', loginAccount: 'pupil' }))
const run = new TextSentenceReadingPage(text.sentences ?? [], {
  textModel: text,
  itemId: 'i',
  answerCacheModel,
})
startApp(() => run.toElement(), { observers: [], onError: error => console.error(error) })
