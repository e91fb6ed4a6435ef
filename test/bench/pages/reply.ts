import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'

declare global {
  interface Window {
    /** The longest time, in milliseconds, for which the page could do nothing else during a request. */
    longestBlock(path: string): Promise<number>
  }
}

const word = (id: number) => ({
  id: String(id),
  name: `pronunciation ${id}`,
  meaning: 'n. 发音；读法\nThe way in which a word is said',
  phonetics: [
    { accent: 'en', text: '/prəˌnʌnsiˈeɪʃn/', audio: `https://cdn.velmo.example/en/${id}.mp3` },
    { accent: 'us', text: '/prəˌnʌnsiˈeɪʃn/', audio: `https://cdn.velmo.example/us/${id}.mp3` },
  ],
  score: id % 100,
  finished: id % 2 === 0,
})

const reply = (words: number) => {
  const data = Array.from({ length: words }, (_, id) => word(id))
  return JSON.stringify({ status: 200, headers: {}, body: JSON.stringify({ state: 11, data, note: '' }) })
}

// The first one has 1 MB.
const replies: Record<string, string> = { '/large': reply(2800), '/small': reply(10) }

/** A host that answers at once, with work of its own that is too small to count. */
window.velmoHost = {
  postMessage(text) {
    const id = /"id":(\d+)/.exec(text.slice(0, 100))?.[1]
    const path = /velmo\.example(\/\w+)"/.exec(text.slice(0, 300))?.[1]
    const answer = `{"kind":"reply","id":${id},"value":${replies[path ?? ''] ?? null}}`
    setTimeout(() => window.velmoModule?.receive(answer), 20)
  },
}

window.longestBlock = async path => {
  const { port1, port2 } = new MessageChannel()
  let last = performance.now()
  let longest = 0
  port1.onmessage = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
    port2.postMessage(null)
  }
  port2.postMessage(null)
  const shopHost = 'https://api.velmo.example'
  await DioClient.requestTask(new VLDioRequestTask({ path, shopHost, showLoading: false }))
  // What follows a reply, such as its log, blocks as well.
  await new Promise(resolve => setTimeout(resolve, 500))
  port1.close()
  return longest
}
