import { fromBase64 } from '@/platform/base64.ts'
import type { HostBridge } from './HostBridge.ts'

/** Where the phone's files are served: the module gets these addresses as paths. */
const root = `${location.origin}/files`

/** The middle part of an iOS folder changes with every update of the app. */
export const documentsFolder = `${root}/private/var/mobile/Containers/Data/Application/5A1C0E7D/Documents`

export const phoneFile = (name: string) => `${root}/${name}`

/** Keeps a file under its address. */
export async function keepFile(address: string, content: Blob): Promise<void> {
  await fetch(address, { method: 'PUT', body: content })
}

/** Reads a file of the phone, or one of the module's own, which only the module can open. */
export async function readFile(bridge: HostBridge, path: string): Promise<ArrayBuffer> {
  if (!path.startsWith(root)) {
    const content = await bridge.call('velmoStudent.File', 'read', { path })
    if (typeof content !== 'string') throw new Error('There is no such file')
    return fromBase64(content).buffer
  }
  const reply = await fetch(path)
  if (!reply.ok) throw new Error('There is no such file')
  return reply.arrayBuffer()
}
