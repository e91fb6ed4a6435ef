import { backendAddress } from '../backendAddress.ts'
import type { HostBridge } from './HostBridge.ts'
import { androidFolder, keepFile } from './phoneFiles.ts'
import { store } from './store.ts'

const key = 'wordAudio'

/** The kept sounds of words: their paths by their addresses. */
const readKept = (): Record<string, string> => Object(store.get(key))

async function keep(url: string): Promise<string> {
  const kept = readKept()
  if (kept[url]) return kept[url]
  const reply = await fetch(backendAddress(url, window.standinOrigins.backend))
  if (!reply.ok) throw new Error(`No sound at ${url}`)
  const path = `${androidFolder}/words/${new URL(url).pathname.split('/').at(-1)}`
  await keepFile(path, await reply.blob())
  store.set(key, { ...kept, [url]: path })
  return path
}

/** Keeps the pronunciation of every word that was played once, so that it plays without a network too. */
export function serveWordAudio(bridge: HostBridge): void {
  bridge.serve('velmoStudent.Method', {
    'word.audioPath': async args => {
      const path = await keep(String(Object(args).item?.path)).catch(() => null)
      return path ? { data: path } : { error: { code: 1, message: '单词音频下载失败' } }
    },
    'word.deleteAudio': args => {
      const { path } = Object(args)
      const others = Object.entries(readKept()).filter(entry => !entry.includes(path))
      store.set(key, Object.fromEntries(others))
      return { data: true }
    },
  })
}
