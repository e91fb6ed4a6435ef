import type { JsonMap } from '@/platform/json.ts'

type Tell = (channel: string, method: string, args: JsonMap) => void

/**
 * A host in the page itself, as quick as a native one, which takes a message and goes on. It answers each method as the
 * table says, and others with null; `onCall` can tell the module something besides.
 */
export function quickHost(
  answers: Readonly<JsonMap>,
  onCall: (method: string, args: JsonMap | null, tell: Tell) => void = () => {},
): void {
  const send = (message: object) => setTimeout(() => window.velmoModule?.receive(JSON.stringify(message)))
  const tell: Tell = (channel, method, args) =>
    void send({ kind: 'call', id: 1, channel, method, arguments: args })
  window.velmoHost = {
    postMessage(text) {
      const { kind, id, method, arguments: args } = JSON.parse(text)
      if (kind !== 'call') return
      send({ kind: 'reply', id, value: answers[method] ?? null })
      onCall(method, args, tell)
    },
  }
}
