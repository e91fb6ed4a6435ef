declare global {
  interface Window {
    /** Milliseconds from the next tap to the frame that shows something that fits the selector. */
    watchTap(selector: string): Promise<number>
  }
}

window.watchTap = async selector => {
  const tap = new Promise<Event>(resolve =>
    window.addEventListener('pointerup', resolve, { capture: true, once: true }),
  )
  const shown = new Promise<void>(resolve => {
    const watch = new MutationObserver(() => {
      if (!document.querySelector(selector)) return
      watch.disconnect()
      resolve()
    })
    watch.observe(document, { childList: true, subtree: true, attributes: true })
  })
  const { timeStamp } = await tap
  await shown
  await new Promise(requestAnimationFrame)
  // Behind the frame that the callback belongs to.
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - timeStamp
}

export {}
