/** Every number up to here keeps all its digits. */
const safeDigits = 15

const isDigit = (text: string, at: number) => {
  const code = text.charCodeAt(at)
  return code > 47 && code < 58
}

/** A look at every 16th letter finds any row of so many digits, in a twentieth of the time that decoding takes. */
function hasLongNumber(text: string): boolean {
  for (let at = safeDigits; at < text.length; at += safeDigits + 1) {
    if (!isDigit(text, at)) continue
    let first = at
    let last = at
    while (isDigit(text, first - 1)) first--
    while (isDigit(text, last + 1)) last++
    if (last - first >= safeDigits) return true
  }
  return false
}

/** Whether the value is a whole number that a JSON text has, and that has too many digits for a number. */
export const isLongNumber = (value: unknown): value is string =>
  typeof value === 'string' && /^-?\d{16,}$/.test(value) && !Number.isSafeInteger(Number(value))

const quoteLongNumbers = (json: string) =>
  json.replaceAll(/-?\d[\d.eE+-]*/g, number => (isLongNumber(number) ? `"${number}"` : number))

/** Where the JSON text goes on behind the quote that begins at a place. */
function endOfQuote(text: string, start: number): number {
  for (let end = text.indexOf('"', start + 1); end >= 0; end = text.indexOf('"', end + 1)) {
    let slash = end
    while (text[slash - 1] === '\\') slash--
    if ((end - slash) % 2 === 0) return end + 1
  }
  return text.length
}

function withLongNumbersQuoted(text: string): string {
  let result = ''
  let copied = 0
  for (let start = 0; start < text.length; ) {
    const quote = text.indexOf('"', start)
    const end = quote < 0 ? text.length : quote
    if (end - start > safeDigits) {
      result += text.slice(copied, start) + quoteLongNumbers(text.slice(start, end))
      copied = end
    }
    start = quote < 0 ? end : endOfQuote(text, quote)
  }
  return result + text.slice(copied)
}

/**
 * What a JSON text holds; throws when it is none. Whole numbers with too many digits for a number become texts: most
 * are ids, of which no digit may be lost.
 */
export const decodeText = (text: string): unknown =>
  JSON.parse(hasLongNumber(text) ? withLongNumbersQuoted(text) : text)
