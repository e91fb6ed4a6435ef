/** Frames cost nothing while nobody asks for them. */
export const FrameCallbacks = {
  /** Runs once, after the next frame has been laid out. */
  afterNextFrame(callback: (timeStamp: number) => void): void {
    requestAnimationFrame(time => setTimeout(() => callback(time)))
  },

  /** Runs at every frame until the returned action is called. */
  everyFrame(callback: (timeStamp: number) => void): () => void {
    let handle = 0
    const next = () => {
      handle = requestAnimationFrame(time => {
        next()
        callback(time)
      })
    }
    next()
    return () => cancelAnimationFrame(handle)
  },
}
