import { afterEach, expect, it, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { OralEvaluatedItemResultWordV2 } from './OralEvaluatedItemResultWordV2.ts'
import { OralEvaluatedItemV2 } from './OralEvaluatedItemV2.ts'
import { OralEvaluatedItemV2ResultDetailWordPhone } from './OralEvaluatedItemV2ResultDetailWordPhone.ts'

/** What the host reported for each engine and kind. */
const fixtures = import.meta.glob('./fixtures/*.json', { eager: true, import: 'default' })
const fixture = (name: string): unknown => fixtures[`./fixtures/${name}.json`]
const stored = (value: unknown): unknown => JSON.parse(JSON.stringify(value))

type Kind = 'Word' | 'Sentence' | 'Paragraph'
const read = (kind: Kind, result: unknown) => OralEvaluatedItemV2.fromJson({ result })[`resultOf${kind}`]

afterEach(() => vi.restoreAllMocks())

it.each<[string, Kind, number, string]>([
  ['singsound', 'Word', 91, 'teacher 91'],
  ['zhiyan', 'Word', 58.4, 'go 58.4'],
  ['singsound', 'Sentence', 79.5, 'I 92, like 71, it 48.5'],
  ['zhiyan', 'Sentence', 75.6, 'Good 88, morning. 63.2'],
  ['singsound', 'Paragraph', 77, "Hello, 90, Tom! 86, I'm 74, late. 57"],
  ['zhiyan', 'Paragraph', 77.2, 'Look 95, at 81, me. 55.5'],
])('reads what %s reports of a %s, and its stored form alike', (engine, kind, overall, words) => {
  const item = OralEvaluatedItemV2.fromJson(fixture(`${engine}${kind}`))
  const view = item[`resultOf${kind}`]
  expect(item.resultOverall).toBe(overall)
  expect(view?.overall).toBe(overall)
  const scores =
    view instanceof OralEvaluatedItemResultWordV2
      ? view.details?.map(detail => detail.wordScore)
      : view?.wordScoreList
  expect(scores?.map(score => `${score?.word} ${score?.score}`).join(', ')).toBe(words)

  expect(OralEvaluatedItemV2.fromJson(stored(item.toJson()))).toEqual(item)
  expect(read(kind, stored(view?.toJson()))).toEqual(view)
})

it('writes a report back as it came, in the order of its keys', () => {
  const json = fixture('singsoundWord')
  const item = OralEvaluatedItemV2.fromJson(json)
  expect(Object.keys(item.toJson())).toEqual(Object.keys(Object(json)))
  expect(item.toJson()).toMatchObject({
    connect: Object(json).connect,
    cloud_platform: { origin_audio_length: 1480 },
  })
  expect(item.params?.request).toMatchObject({ rank: 100, rateScale: 1.1 })
  expect(item.resultOfWord?.toJson()).toEqual({
    ...item.result,
    info: { tipId: 0, clip: 0, snr: 21.5, volume: 1830 },
  })
})

it('keeps null under the plain keys of a record and leaves the others out', () => {
  const empty = new OralEvaluatedItemV2()
  expect(Object.entries(empty.toJson())).toEqual(
    'dtLastResponse refText eof audioUrl request_id recordId taskId applicationId ossInfoUrl recordFilePath engineType'
      .split(' ')
      .map(key => [key, null]),
  )
  expect([empty.resultOverall, empty.waveTime, empty.resultOfWord, empty.hasRecordFilePath]).toEqual([
    0,
    0,
    null,
    false,
  ])
  for (const kind of ['Word', 'Sentence', 'Paragraph'] as const) {
    const json = read(kind, {})?.toJson() ?? {}
    expect(Object.values(json).every(value => value === null)).toBe(true)
    expect(json).not.toHaveProperty('details')
  }
  expect(read('Word', { details: [] })?.toJson()).toHaveProperty('details', [])
})

it.each<[Kind, object]>([
  ['Word', { overall: '87' }],
  ['Word', { systime: 1.5 }],
  ['Word', { details: {} }],
  ['Word', { details: ['go'] }],
  ['Word', { details: [{ start: 1200.7 }] }],
  ['Word', { details: [{ stress: [{ score: 0.5 }] }] }],
  ['Sentence', { overall: 'good' }],
  ['Sentence', { accuracy: '80' }],
  ['Sentence', { details: [{ start: 1200.7 }] }],
  ['Sentence', { details: [{ fluency: { overall: '75' } }] }],
  ['Paragraph', { fluency: '80' }],
  ['Paragraph', { version: 3 }],
])('a %s report with %j cannot be read', (kind, json) => {
  expect(read(kind, json)).toBeNull()
})

it.each<[Kind, object, object]>([
  ['Sentence', { fluency: 90 }, { fluency: { pause: null, overall: 90, speed: null } }],
  ['Sentence', { fluency: 'fast' }, { fluency: { pause: null, overall: null, speed: null } }],
  [
    'Sentence',
    { fluency: { pause: 'long', speed: 110.9 } },
    { fluency: { pause: null, overall: null, speed: 110 } },
  ],
  ['Sentence', { details: [{ fluency: { overall: 75 } }] }, { details: [{ fluency: 75 }] }],
  ['Sentence', { details: [{ fluency: { pause: 1 } }] }, { details: [{ fluency: null }] }],
  ['Paragraph', { fluency: { overall: 80 } }, { fluency: 80 }],
  ['Paragraph', { fluency: {} }, { fluency: null }],
  [
    'Paragraph',
    { details: [{ fluency: 79 }] },
    { details: [{ fluency: { pause: null, overall: null, speed: null } }] },
  ],
  ['Word', { details: [{ syllable: { char: 'go' } }] }, { details: [{ syllable: [{ char: 'go' }] }] }],
  ['Word', { details: [{ syllable: 'go' }] }, { details: [{ syllable: [] }] }],
])('keeps of a %s report with %j the form %j', (kind, json, kept) => {
  expect(read(kind, json)?.toJson()).toMatchObject(kept)
})

it.each([
  ['axr', 'ɚɝ:'],
  ['y uw', 'ju:'],
  ['hh', 'h'],
  ['g', 'g'],
  ['zz', 'zz'],
  [null, ''],
])('shows the phone %s as %s', (char, symbol) => {
  expect(OralEvaluatedItemV2ResultDetailWordPhone.fromJson({ char }).phone).toBe(symbol)
})

const container = '/private/var/mobile/Containers/Data/Application/1F/Documents'

it.each([
  ['ios', 'records/w1.wav', `${container}/records/w1.wav`],
  ['ios', `${container}/w1.wav`, `${container}/w1.wav`],
  ['ios', null, null],
  ['android', 'records/w1.wav', 'records/w1.wav'],
] as const)('finds on %s the recording stored as %s', async (system, path, found) => {
  vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue(system)
  window.velmoHost = {
    postMessage: text => {
      const { id, method } = Object(JSON.parse(text))
      const value = method === 'documentsDirectory' ? container : null
      window.velmoModule?.receive(JSON.stringify({ kind: 'reply', id, value }))
    },
  }
  const item = OralEvaluatedItemV2.fromJson({ recordFilePath: path })
  await expect(item.recordFilePath).resolves.toBe(found)
  delete window.velmoHost
})
