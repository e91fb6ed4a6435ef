import { openLocalFile } from './openLocalFile.ts'
import { seekMedia } from './seekMedia.ts'

/** A file that this system cannot open may leave the player silent. */
const patience = 10_000
const coverSide = 480

async function withVideo<T>(path: string, action: (video: HTMLVideoElement) => Promise<T>): Promise<T> {
  const file = await openLocalFile(path)
  const video = document.createElement('video')
  Object.assign(video, { muted: true, playsInline: true, preload: 'metadata', crossOrigin: 'anonymous' })
  try {
    await new Promise((resolve, reject) => {
      const fail = () => reject(new Error(`The video does not open: ${video.error?.message ?? 'no answer'}`))
      video.addEventListener('loadedmetadata', resolve)
      video.addEventListener('error', fail)
      setTimeout(fail, patience)
      video.src = file.url
      // Some systems load no picture before that.
      video.load()
    })
    return await action(video)
  } finally {
    video.removeAttribute('src')
    video.load()
    file.close()
  }
}

/** Of a file of the module or of the host, in milliseconds; null where the file does not tell. */
export const videoDuration = (path: string): Promise<number | null> =>
  withVideo(path, async ({ duration }) => (Number.isFinite(duration) ? Math.round(duration * 1000) : null))

/** A small picture from the beginning of the video, as a JPEG of a quality from 0 to 100. */
export const videoCover = (path: string, quality: number): Promise<Blob> =>
  withVideo(path, async video => {
    await seekMedia(video, Math.min(1000, (video.duration * 1000) / 2))
    const { videoWidth, videoHeight } = video
    const scale = Math.min(1, coverSide / Math.max(videoWidth, videoHeight))
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(videoWidth * scale)
    canvas.height = Math.round(videoHeight * scale)
    canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height)
    const picture = await new Promise<Blob | null>(resolve =>
      canvas.toBlob(resolve, 'image/jpeg', quality / 100),
    )
    if (!picture) throw new Error('The video gives no picture')
    return picture
  })
