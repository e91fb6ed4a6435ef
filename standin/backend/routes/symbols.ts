import type { Backend, Call } from '../Backend.ts'
import { symbolGroups } from '../phonetics/symbols.ts'
import { savedAnswers } from '../savedAnswers.ts'

/** What the pupil has sent last of a symbol or of a homework with one. */
const answerTo = ({ headers, pupil }: Call, name: string) =>
  Object(savedAnswers(headers.udid, pupil?.id)[name]?.t)

/** Scores of before, on both sides of each colour's border. */
const earlier: Record<string, string> = {
  'symbol-1-2': '59.9',
  'symbol-1-3': '60.0',
  'symbol-2-1': '84.9',
  'symbol-3-1': '85.0',
}

/** The phonetic symbols, with what the pupil has read of each. */
export function addSymbols(backend: Backend): void {
  const { origin } = backend
  backend.route('/apiv2/student/pron/pronListByUser', call =>
    symbolGroups(origin, id => {
      const { averScore } = answerTo(call, `practice ${id}`)
      return averScore === undefined ? (earlier[id] ?? null) : Number(averScore).toFixed(1)
    }),
  )
  backend.route('/homework/getItemScore', call => {
    const { info = null, score = null } = answerTo(call, `homework ${call.data.itemId}`)
    return { info, score }
  })
}
