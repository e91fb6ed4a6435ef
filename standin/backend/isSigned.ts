import { md5 } from 'js-md5'
import { settings } from '../../src/common/config/settings.ts'

type Fields = [string, unknown][]

const matches = (text: string, sign: string) => md5(text + settings.requests.signSalt) === sign

/** What a form field can have been before it became a text. */
function readings(text: string): unknown[] {
  if (text === '') return [text, null]
  try {
    const value: unknown = JSON.parse(text)
    return typeof value !== 'string' && JSON.stringify(value) === text ? [text, value] : [text]
  } catch {
    return [text]
  }
}

function matchesAny([field, ...rest]: [string, string][], read: Fields, sign: string): boolean {
  if (!field) return matches(JSON.stringify(Object.fromEntries(read)), sign)
  const [name, text] = field
  return readings(text).some(value => matchesAny(rest, [...read, [name, value]], sign))
}

/** The sign covers the JSON text of the body, also of one that comes as form fields. */
export const isSigned = (body: string, isForm: boolean, sign: string): boolean =>
  isForm ? matchesAny([...new URLSearchParams(body)], [], sign) : matches(body, sign)
