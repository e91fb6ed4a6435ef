declare global {
  interface Window {
    /** The times in milliseconds between the frames since this was called. */
    watchFrames(): () => number[]
  }
}

window.watchFrames = () => {
  const frames: number[] = []
  let last = performance.now()
  let handle = requestAnimationFrame(function next(now) {
    frames.push(now - last)
    last = now
    handle = requestAnimationFrame(next)
  })
  return () => {
    cancelAnimationFrame(handle)
    return frames.slice(1)
  }
}

export {}
