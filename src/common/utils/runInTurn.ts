const last = new Map<string, Promise<unknown>>()

/** Runs the actions of one key one after another, each once the one before it has ended, well or not. */
export function runInTurn<T>(key: string, action: () => Promise<T>): Promise<T> {
  const before = last.get(key) ?? Promise.resolve()
  const result = before.then(action, action)
  last.set(key, result)
  const forget = () => last.get(key) === result && last.delete(key)
  result.then(forget, forget)
  return result
}
