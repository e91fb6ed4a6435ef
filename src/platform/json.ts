export type JsonMap = Record<string, unknown>

export const isMap = (value: unknown): value is JsonMap =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The value when it is a JSON object, else null. */
export const asMap = (value: unknown): JsonMap | null => (isMap(value) ? value : null)

/** What the text holds as JSON; null when it is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** The map itself, or the one that a text holds as JSON. */
export const readMap = (value: unknown): JsonMap | null =>
  asMap(typeof value === 'string' ? parseJson(value) : value)
