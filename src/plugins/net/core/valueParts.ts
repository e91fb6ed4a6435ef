/** A piece of a JSON value, with the keys that lead to its place. */
export interface ValuePart {
  path: readonly string[]
  value: unknown
}

/** How many values a part holds at most, more or less: handing it over is then no pause that one sees. */
const mostInPart = 1000

const isContainer = (value: unknown): value is object => typeof value === 'object' && value !== null

const sizeOf = (value: unknown): number =>
  isContainer(value) ? Object.values(value).reduce((sum: number, each) => sum + sizeOf(each), 1) : 1

/** The value in parts, each container before what is in it. Small neighbours share a part. */
export function* partsOf(value: unknown, path: readonly string[] = []): Generator<ValuePart> {
  if (!isContainer(value) || sizeOf(value) <= mostInPart) {
    yield { path, value }
    return
  }
  yield { path, value: Array.isArray(value) ? [] : {} }
  let small: Record<string, unknown> = {}
  let size = 0
  for (const [key, child] of Object.entries(value)) {
    // Put together again, it would change every object of the module.
    if (key === '__proto__') continue
    const added = sizeOf(child)
    if (size + added > mostInPart) {
      yield { path, value: small }
      small = {}
      size = 0
    }
    if (added > mostInPart) yield* partsOf(child, [...path, key])
    else {
      small[key] = child
      size += added
    }
  }
  yield { path, value: small }
}

/** Adds a part to what the earlier ones have made, and answers the whole. */
export function addPart(whole: unknown, { path, value }: ValuePart): unknown {
  const [key, ...rest] = path
  if (whole === undefined) return value
  if (key === undefined) return Object.assign(Object(whole), value)
  const container = Object(whole)
  // Not what every object inherits, such as its constructor.
  const earlier = Object.hasOwn(container, key) ? container[key] : undefined
  container[key] = addPart(earlier, { path: rest, value })
  return container
}
