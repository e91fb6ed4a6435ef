import { afterAwake } from '@/platform/afterAwake.ts'
import { parseJson } from '@/platform/json.ts'
import { addPart, type ValuePart } from './valueParts.ts'

/** Up to this length a text is decoded here in less time than it takes to hand it to a worker. */
const mostOnScreenThread = 1_000_000
/** Milliseconds that the worker may take. */
const patience = 10_000
const sliceLength = 100_000

async function decodeInWorker(text: string): Promise<unknown> {
  const worker = new Worker(new URL('./jsonWorker.ts', import.meta.url), { type: 'module' })
  try {
    const decoded = new Promise((resolve, reject) => {
      let value: unknown
      worker.onmessage = ({ data }: MessageEvent<ValuePart | null>) => {
        if (data) value = addPart(value, data)
        else resolve(value)
      }
      worker.onerror = reject
      // Its code may never come.
      afterAwake(patience, () => reject(new Error('The worker does not answer')))
    })
    // Awaited below; a worker that fails while it is still being fed must not count as an unhandled error.
    decoded.catch(() => {})
    for (let start = 0; start < text.length; start += sliceLength) {
      worker.postMessage(text.slice(start, start + sliceLength))
      await new Promise(resolve => setTimeout(resolve))
    }
    worker.postMessage(null)
    return await decoded
  } finally {
    worker.terminate()
  }
}

/**
 * What a reply text holds as JSON; the text itself when it is none. A worker decodes the large ones and returns
 * them in parts, so that the screen never stands still.
 */
export async function decodeJson(text: string): Promise<unknown> {
  const decodeHere = () => parseJson(text) ?? text
  // Not every web view lets a page have workers.
  return text.length > mostOnScreenThread ? decodeInWorker(text).catch(decodeHere) : decodeHere()
}
