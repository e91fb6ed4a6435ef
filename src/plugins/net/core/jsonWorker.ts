import '@/platform/oldPhones.ts'
import { decodeText } from '@/platform/decodeText.ts'
import { partsOf } from './valueParts.ts'

let text = ''

/** Decodes one text that comes in slices, null last, and sends its value in parts, null last. */
addEventListener('message', ({ data }: MessageEvent<string | null>) => {
  text += data ?? ''
  if (data !== null) return
  for (const part of partsOf(decodeText(text))) postMessage(part)
  postMessage(null)
})
