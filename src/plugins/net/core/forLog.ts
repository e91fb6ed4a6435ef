import { isMap } from '@/platform/json.ts'

const mostValues = 1000
const mostLetters = 5000

/** The beginning of a value that is too large to be written out without stopping the screen. */
function beginningOf(value: unknown): unknown {
  let left = mostValues
  const copy = (each: unknown): unknown => {
    left -= 1
    if (typeof each === 'string') {
      return each.length > mostLetters ? `${each.slice(0, mostLetters)}… (${each.length})` : each
    }
    const entries = Array.isArray(each) || isMap(each) ? Object.entries(each) : null
    if (!entries) return each
    const copied: [string, unknown][] = []
    for (const [key, child] of entries) {
      if (left <= 0) {
        copied.push([String(copied.length), `… (${entries.length})`])
        break
      }
      copied.push([key, copy(child)])
    }
    return Array.isArray(each) ? copied.map(([, child]) => child) : Object.fromEntries(copied)
  }
  return copy(value)
}

/** A body or a set of headers as the log of an exchange shows it: indented, cut where it is long. */
export const forLog = (value: unknown): string => JSON.stringify(beginningOf(value), null, 2)
