import type { JsonMap } from '@/platform/json.ts'

/** The state of a reply, sent as a number or as its text. Throws when it is neither. */
export function readState({ state = null }: JsonMap): number | null {
  if (state === null || typeof state === 'number') return state
  if (typeof state === 'string' && /^\s*[+-]?\d+\s*$/.test(state)) return Number(state)
  throw new SyntaxError(`The state of a reply is no number: ${state}`)
}
