const type = 'application/vnd.apple.mpegurl'

/** Whether the address is that of a stream in parts. */
export const isStream = (address: string) => /\.m3u8(?:$|[?#])/i.test(address)

/** Whether the address is that of a stream in parts which this web view cannot play by itself. */
export const needsStreamPlayer = (element: HTMLMediaElement, address: string) =>
  isStream(address) && !element.canPlayType(type)

/** Feeds the stream to the element. Gives the action that ends it. */
export async function playStream(
  element: HTMLMediaElement,
  address: string,
  onFailure: (reason: string) => void,
): Promise<() => void> {
  const { default: Hls } = await import('hls.js/light')
  // A small phone need neither keep what was seen nor load more than its screen can show.
  const stream = new Hls({ backBufferLength: 30, capLevelToPlayerSize: true })
  stream.on(Hls.Events.ERROR, (_event, { fatal, details }) => {
    if (fatal) onFailure(details)
  })
  stream.loadSource(address)
  stream.attachMedia(element)
  return () => stream.destroy()
}
