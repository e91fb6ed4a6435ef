export class VLCallback {
  /** A callable that runs the callback 250 ms after the last call of a burst. */
  static debounceCallback(callback: () => void): () => void {
    let pending: ReturnType<typeof setTimeout> | undefined
    return () => {
      clearTimeout(pending)
      pending = setTimeout(callback, 250)
    }
  }
}
