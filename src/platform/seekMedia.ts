/** Milliseconds for one that had ended. Some players say that it has moved only once it plays again. */
const endedPatience = 300

/** Moves the sound or video to a position in milliseconds and waits until it is there. */
export async function seekMedia(element: HTMLMediaElement, position: number): Promise<void> {
  const { ended } = element
  element.currentTime = position / 1000
  if (!element.seeking) return
  const listening = new AbortController()
  const { signal } = listening
  await new Promise(resolve => {
    for (const end of ['seeked', 'error', 'emptied']) element.addEventListener(end, resolve, { signal })
    if (ended) setTimeout(resolve, endedPatience)
  })
  listening.abort()
}
