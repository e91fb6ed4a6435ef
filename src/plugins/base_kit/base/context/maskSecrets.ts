import { asMap, parseJson } from '@/platform/json.ts'

const names = 'authToken|sessionId|passWord'
const isSecret = new RegExp(`^(?:${names})$`, 'i')
const inAddress = new RegExp(`\\b((?:${names})=)[^&#\\s"]+`, 'gi')
const inJson = new RegExp(`("(?:${names})"\\s*:\\s*)(?:"(?:[^"\\\\]|\\\\.)*"|[^\\s,}\\]]+)`, 'gi')
const mask = '***'

function maskText(text: string): string {
  const decoded = /^\s*[{[]/.test(text) ? parseJson(text) : null
  if (decoded) return JSON.stringify(maskSecrets(decoded), null, text.includes('\n') ? 2 : undefined)
  return text.replace(inAddress, `$1${mask}`).replace(inJson, `$1"${mask}"`)
}

/**
 * A copy for the log without the pupil's credentials: the values under authToken, sessionId and password at
 * any depth, in texts that hold JSON, and in addresses.
 */
export function maskSecrets(value: string): string
export function maskSecrets(value: unknown): unknown
export function maskSecrets(value: unknown): unknown {
  if (typeof value === 'string') return maskText(value)
  if (Array.isArray(value)) return value.map(each => maskSecrets(each))
  const map = asMap(value)
  if (!map) return value
  const entries = Object.entries(map).map(([key, each]) => [
    key,
    isSecret.test(key) && each !== null && each !== undefined ? mask : maskSecrets(each),
  ])
  return Object.fromEntries(entries)
}
