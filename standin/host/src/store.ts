const prefix = 'velmo:'

/** The host's key-value store; it outlives the page, as it outlives the app on a phone. */
export const store = {
  get(key: string): unknown {
    const text = localStorage.getItem(prefix + key)
    return text === null ? null : JSON.parse(text)
  },

  /** No value takes the entry away. */
  set(key: string, value: unknown): void {
    if (value === undefined || value === null) localStorage.removeItem(prefix + key)
    else localStorage.setItem(prefix + key, JSON.stringify(value))
  },

  keys(): string[] {
    return Object.keys(localStorage)
      .filter(key => key.startsWith(prefix))
      .map(key => key.slice(prefix.length))
  },
}
