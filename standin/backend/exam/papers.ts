/*
 * Builds the lists of papers for a module and the pupil's progress in them. The last part of the
 * module's id selects the kind of list, and the ids of papers are derived from the module's id, so
 * the same module leads to the same papers on each call. Results that were saved for the phone and
 * pupil take precedence over made-up sample rates. finishPaper() saves under the key that sent()
 * reads, while written papers read results kept under another prefix.
 */
import type { Call } from '../Backend.ts'
import { paperOf } from '../papers/papers.ts'
import { saveAnswer, savedAnswers } from '../savedAnswers.ts'

const version = 3

interface Group {
  id: string
  name: string
  total?: number
  /** What the pupil has reached before they took this phone, in percent. */
  rate?: number
}

/**
 * Repeats after eight papers, so the ninth has 92.5 again. Undefined stands for a paper not yet
 * done, which is not the same as a result of 0.
 */
const scored = [92.5, 78, 41, undefined, 60, 84.9, 85, 0]

const series = (id: string, names: string[]): Group[] =>
  names.map((name, index) => ({ id: `${id}-${index + 1}`, name, rate: scored[index % scored.length] }))

const count = (length: number, nameOf: (number: number) => string) =>
  Array.from({ length }, (_, index) => nameOf(index + 1))

/**
 * Number 1 gives 2025 and number 9 gives 2017. Index 3, the one for 2022, is replaced by a long
 * name.
 */
const years = (id: string) =>
  series(
    id,
    count(9, number => `${2026 - number} 年${number % 2 ? '中考' : '期末'}听说考试真题`).with(
      3,
      '2022 年广州市初中学业水平考试英语听说考试真题（含录音与评分细则）',
    ),
  )
const bank = (id: string) =>
  series(
    id,
    count(1000, number => `听说练习 第 ${number} 套`),
  )
const ofUnit = (id: string) => series(id, ['课时练习 A', '课时练习 B', '单元检测'])

/** By the last part of the module's id. */
const groupsOf: Record<string, (id: string) => Group[]> = { real: years, secret: ofUnit, bank }

/** The papers that the module's own screens run. */
const writtenIds = ['paper-short', 'paper-all', 'paper-long']
const writtenPlaces = ['daily', 'written']

/** A paper that the host has run. */
export function finishPaper({ device, pupilId, id, score }: Record<string, unknown>): void {
  saveAnswer(device, pupilId, `paper ${id}`, { score })
}

/**
 * In percent with one decimal: 17 of 30 gives 567 / 10 = 56.7.
 */
const rateOf = (score: unknown, total: unknown) => Math.round((Number(score) / Number(total)) * 1000) / 10

/**
 * Without a rate the reply has no scoreRate at all, which progressOf() relies on to count finished
 * papers.
 */
const result = (rate: number | undefined, totalScore: number) =>
  rate === undefined ? { totalScore } : { scoreRate: rate, score: (rate * totalScore) / 100, totalScore }

function sent({ headers, pupil }: Call, { id, name, total = 100, rate }: Group, seq: number) {
  const saved = savedAnswers(headers.udid, pupil?.id)[`paper ${id}`]
  return {
    id,
    name,
    shortName: name,
    version,
    seq,
    groupType: 1,
    materialCategory: 1,
    ...result(saved ? rateOf(saved.score, total) : rate, total),
  }
}

function writtenGroup({ headers, pupil, backend }: Call, id: string, seq: number) {
  // Object() turns a missing result into an empty object, so that destructuring works. Without a
  // totalScore, or with 0, the rates are left out and nothing is divided by it.
  const { score, totalScore } = Object(savedAnswers(headers.udid, pupil?.id)[`practice ${id}`]?.t)
  const name = paperOf(id, backend.origin)?.shortName
  return {
    id,
    name,
    shortName: name,
    seq,
    groupType: 2,
    materialCategory: 1,
    ...(totalScore ? { scoreRate: rateOf(score, totalScore), score, totalScore } : {}),
  }
}

const folder = (call: Call, id: string, index: number) => ({
  id,
  name: `Unit ${index + 1}`,
  shortName: `Unit ${index + 1}  ${['My School Day', 'A Day in the Park', 'Going Places', 'Ideas That Help'][index]}`,
  seq: index,
  groupType: 1,
  materialCategory: 2,
  unitGroupList: ofUnit(id).map((group, seq) => sent(call, group, seq)),
})

/** The papers of a module, with what the pupil has reached. */
export function papersOfModule(call: Call): object[] {
  const id = String(call.data.moduleId)
  // For example "exam-listen-bank" gives "bank", and "aid-1-folders" gives "folders".
  const place = id.split('-').at(-1) ?? ''
  if (place === 'empty') return []
  if (writtenPlaces.includes(place)) return writtenIds.map((paper, seq) => writtenGroup(call, paper, seq))
  if (place === 'folders') return [1, 2, 3, 4].map((unit, index) => folder(call, `${id}-${unit}`, index))
  return (groupsOf[place] ?? ofUnit)(id).map((group, seq) => sent(call, group, seq))
}

/** How far the pupil is with the folders of a teaching aid. */
export function progressOf(call: Call) {
  // These ids must equal those that papersOfModule() makes for the folders, such as
  // "aid-1-folders-2-3", or saved results would not be found.
  const folders = [1, 2, 3, 4].flatMap(unit => ofUnit(`${call.data.moduleId}-folders-${unit}`))
  // The empty array drops papers without a result, while a rate of 0 stays. With nothing saved,
  // each unit has 92.5, 78 and 41, so the average is 70.5 and the progress 100.
  const rates = folders.map((group, seq) => sent(call, group, seq)).flatMap(each => each.scoreRate ?? [])
  const sum = rates.reduce((total, rate) => total + rate, 0)
  return {
    studentId: call.pupil?.id,
    moduleId: call.data.moduleId,
    avgScoreRate: rates.length > 0 ? sum / rates.length : null,
    progress: (rates.length / folders.length) * 100,
  }
}
