import type { JsonMap } from '@/platform/json.ts'

/** Calls the module and gives its answer. */
type Tell = (channel: string, method: string, args: JsonMap) => Promise<unknown>
/** An answer that takes some work. */
type Work = (args: JsonMap, tell: Tell) => unknown

/**
 * A host in the page itself, as quick as a native one, which takes a message and goes on. It answers each method as the
 * table says, and others with null; `onCall` can tell the module something besides.
 */
export function quickHost(
  answers: Readonly<JsonMap>,
  onCall: (method: string, args: JsonMap | null, tell: Tell) => void = () => {},
): void {
  const waiting = new Map<number, (answer: unknown) => void>()
  const send = (message: object) => setTimeout(() => window.velmoModule?.receive(JSON.stringify(message)))
  const tell: Tell = (channel, method, args) =>
    new Promise(resolve => {
      const id = waiting.size + 1
      waiting.set(id, resolve)
      send({ kind: 'call', id, channel, method, arguments: args })
    })
  const answerTo = (method: string, args: JsonMap): unknown => {
    const answer = answers[method]
    return typeof answer === 'function' ? (answer as Work)(args, tell) : answer
  }
  window.velmoHost = {
    async postMessage(text) {
      const { kind, id, method, arguments: args, value } = JSON.parse(text)
      if (kind !== 'call') return waiting.get(id)?.(value)
      onCall(method, args, tell)
      const answer = (await answerTo(method, args)) ?? null
      if (id !== 0) send({ kind: 'reply', id, value: answer })
    },
  }
}
