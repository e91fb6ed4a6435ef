import type { Call } from '../Backend.ts'
import { savedAnswers } from '../savedAnswers.ts'
import { readingText } from './texts.ts'

interface UnitModule {
  texts: string[]
  /** 1: the pupil's study card does not include it. */
  lockStatus?: number
}

/** The texts of each unit of the textbooks. */
const units: Record<string, UnitModule[]> = {
  school: [{ texts: ['text-library', 'text-letter'] }],
  'school-1': [{ texts: ['text-library'] }],
  'school-2': [{ texts: ['text-letter'] }],
  park: [{ texts: ['text-kite'] }, { texts: ['text-library'], lockStatus: 1 }],
  travel: [{ texts: ['text-letter'] }],
  ideas: [{ texts: ['text-kite', 'text-library', 'text-letter'] }],
}

/** The module's ways of practising a text. */
const ways: Record<number, string> = { 1: '通篇朗读', 2: '逐句跟读', 5: '逐句复述' }

const scoresOf = ({ headers, pupil }: Call, textId: unknown) =>
  Object.entries(ways).map(([type, name]) => {
    const { score = null } = Object(savedAnswers(headers.udid, pupil?.id)[`practice ${textId} ${type}`]?.t)
    return { type: Number(type), name, score, totalScore: 100 }
  })

export const textScores = (call: Call) => scoresOf(call, Object(call.data.t).materialId)

/** What the module for texts has for a unit. */
export const textsOfUnit = (call: Call) =>
  (units[String(call.data.pidUnitId)] ?? []).map(({ texts, lockStatus = 0 }, index) => ({
    id: `${call.data.moduleId}-${index + 1}`,
    moduleClassify: 3,
    moduleContentType: 14,
    lockStatus,
    textbookGroupModuleData: texts.map((id, seq) => {
      const scores = scoresOf(call, id)
      const finishNum = scores.filter(({ score }) => score !== null).length
      return { ...readingText(id, call.backend.origin), seq, finishNum, totalNum: scores.length }
    }),
  }))
