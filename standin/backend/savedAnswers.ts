import type { Call } from './Backend.ts'

/** The answers of each phone by name. Whoever sends one again replaces it. */
const phones = new Map<unknown, Map<string, Record<string, unknown>>>()

export function saveAnswer({ headers, data }: Pick<Call, 'headers' | 'data'>, name: string): void {
  const answers = phones.get(headers.udid) ?? new Map()
  phones.set(headers.udid, answers.set(name, data))
}

export const savedAnswers = (device: unknown): Record<string, Record<string, unknown>> =>
  Object.fromEntries(phones.get(device) ?? [])
