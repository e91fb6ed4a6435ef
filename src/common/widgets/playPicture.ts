const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))

/** A drawn picture counts its movements in frames, whose length it takes from the variable `--frame`. */
async function playDrawing(stage: HTMLElement, text: string, frameTime: number) {
  const picture = new DOMParser().parseFromString(text, 'image/svg+xml').documentElement
  if (picture.localName !== 'svg') throw new Error('no picture')
  picture.setAttribute('width', '100%')
  picture.setAttribute('height', '100%')
  stage.style.setProperty('--frame', `${frameTime}ms`)
  // Its styles are its own.
  const root = stage.shadowRoot ?? stage.attachShadow({ mode: 'open' })
  root.textContent = ''
  root.append(picture)
  await Promise.all(root.getAnimations?.().map(animation => animation.finished) ?? [])
}

async function playFrames(stage: HTMLElement, file: Blob, frameTime: number, signal: AbortSignal) {
  if (typeof ImageDecoder === 'undefined') throw new Error('no decoder')
  const decoder = new ImageDecoder({ data: await file.arrayBuffer(), type: file.type })
  signal.addEventListener('abort', () => decoder.close())
  await decoder.tracks.ready
  const canvas = document.createElement('canvas')
  canvas.style.cssText = 'width:100%;height:100%'
  stage.textContent = ''
  stage.append(canvas)
  const { frameCount = 1 } = decoder.tracks.selectedTrack ?? {}
  for (let frameIndex = 0; frameIndex < frameCount; frameIndex++) {
    const [{ image }] = await Promise.all([decoder.decode({ frameIndex }), frameIndex && wait(frameTime)])
    canvas.width = image.displayWidth
    canvas.height = image.displayHeight
    canvas.getContext('2d')?.drawImage(image, 0, 0)
    image.close()
  }
}

/** Plays a moving picture once and leaves its last frame. Rejects when it cannot be read. */
export async function playPicture(
  stage: HTMLElement,
  path: string,
  frameTime: number,
  signal: AbortSignal,
): Promise<void> {
  const file = await (await fetch(path, { signal })).blob()
  if (file.type.startsWith('image/svg')) await playDrawing(stage, await file.text(), frameTime)
  else await playFrames(stage, file, frameTime, signal)
}
