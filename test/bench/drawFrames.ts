declare global {
  interface Window {
    /** Has the page draw one frame after another, until the answer is called. */
    drawFrames(): () => void
  }
}

window.drawFrames = () => {
  let handle = requestAnimationFrame(function next() {
    handle = requestAnimationFrame(next)
  })
  return () => cancelAnimationFrame(handle)
}

export {}
