type Method = (this: never, ...values: never[]) => unknown

function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index]
}

function findLastIndex<T>(this: T[], is: (value: T, index: number, all: T[]) => unknown): number {
  let index = this.length - 1
  while (index >= 0 && !is(this[index] as T, index, this)) index--
  return index
}

/**
 * What the web views of the oldest phones lack and the code takes for granted: by its type, whose name
 * `scripts/phoneTypes.ts` looks for, the object that gets it.
 */
export const additions: Record<string, [object, Record<string, Method>]> = {
  Array: [
    Array.prototype,
    {
      at,
      findLastIndex,
      findLast<T>(this: T[], is: (value: T, index: number, all: T[]) => unknown) {
        return this[findLastIndex.call(this, is as never)]
      },
    },
  ],
  String: [
    String.prototype,
    {
      at,
      replaceAll(this: string, what: string | RegExp, by: string) {
        const pattern =
          typeof what === 'string' ? new RegExp(what.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'g') : what
        return this.replace(pattern, by)
      },
    },
  ],
  ObjectConstructor: [
    Object,
    { hasOwn: (map: object, key: string) => Object.getOwnPropertyDescriptor(map, key) !== undefined },
  ],
  AbortSignal: [
    AbortSignal.prototype,
    {
      throwIfAborted(this: AbortSignal) {
        if (this.aborted) throw this.reason
      },
    },
  ],
}

for (const [owner, methods] of Object.values(additions))
  for (const [name, value] of Object.entries(methods))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })

// They know neither the reason of an abort nor a signal that ends a listener.
if (!('reason' in AbortSignal.prototype)) {
  const { abort } = AbortController.prototype
  AbortController.prototype.abort = function (reason = new DOMException('Aborted', 'AbortError')) {
    if (!this.signal.aborted) Object.defineProperty(this.signal, 'reason', { value: reason })
    abort.call(this)
  }
  const { addEventListener, removeEventListener } = EventTarget.prototype
  EventTarget.prototype.addEventListener = function (type, listener, options) {
    const { signal } = Object(options)
    if (signal?.aborted) return
    addEventListener.call(this, type, listener, options)
    // Without `this` they mean the window.
    const end = () => removeEventListener.call(this, type, listener, options)
    signal?.addEventListener('abort', end, { once: true })
  }
}
