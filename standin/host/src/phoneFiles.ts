import { fromBase64 } from '@/platform/base64.ts'
import type { HostBridge } from './HostBridge.ts'

/** Under this address the phone's files are served by their paths. */
export const filesAddress = `${location.origin}/files`

/** The middle part of an iOS folder changes with every update of the app. */
export const documentsFolder = '/private/var/mobile/Containers/Data/Application/5A1C0E7D/Documents'

export const androidFolder = '/data/user/0/example.velmo/files'

export async function keepFile(path: string, content: Blob): Promise<void> {
  await fetch(filesAddress + path, { method: 'PUT', body: content })
}

const sliceLength = 512 * 1024

/** A file of the module, which only the module can open. It may be a film, so it comes in slices. */
async function readModuleFile(bridge: HostBridge, path: string): Promise<Blob> {
  const slices: Blob[] = []
  for (let isWhole = false; !isWhole; ) {
    const part = { path, offset: slices.length * sliceLength, length: sliceLength }
    const content = await bridge.call('velmoStudent.File', 'read', part)
    if (typeof content !== 'string') throw new Error('There is no such file')
    const bytes = fromBase64(content)
    slices.push(new Blob([bytes]))
    isWhole = bytes.length < sliceLength
  }
  return new Blob(slices)
}

/** Reads a file of the phone, or one of the module's own. */
export async function readFile(bridge: HostBridge, path: string): Promise<Blob> {
  const kept = path.startsWith('/') ? await fetch(filesAddress + path) : null
  return kept?.ok ? kept.blob() : readModuleFile(bridge, path)
}
