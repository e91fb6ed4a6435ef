import { asMap, type JsonMap } from '@/platform/json.ts'

export interface InitRoute {
  appContext: JsonMap | null
  path: string
  url: string
  /** Of the launch item that is reported. */
  id: string
}

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

function decode(value: unknown): unknown {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(value)
  } catch {
    return null
  }
}

/** The host names its page by a map or by the path alone. */
export function readInitRoute(args: unknown): InitRoute {
  const map = asMap(args)
  return {
    appContext: asMap(decode(map?.appContext)),
    path: typeof args === 'string' ? args : textOf(map?.path),
    url: textOf(map?.url),
    id: textOf(map?.id),
  }
}
