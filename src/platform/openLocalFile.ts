import { FileStore } from './FileStore.ts'

export interface OpenFile {
  /** What a media element can load. */
  url: string
  /** To be called once nothing shows or plays the file any more. */
  close(): void
}

const types: Record<string, string> = {
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  wav: 'audio/wav',
  mp4: 'video/mp4',
}

/** The host names in the module's address (?files=…) under which address it serves the files that it keeps. */
function hostAddress(path: string): string {
  const base = new URLSearchParams(location.search).get('files') ?? 'file://'
  return `${base.replace(/\/$/, '')}/${path.replace(/^\//, '').split('/').map(encodeURIComponent).join('/')}`
}

/** Makes a file playable that the module keeps or that the host has handed over by its path. */
export async function openLocalFile(path: string): Promise<OpenFile> {
  const kept = await FileStore.read(path).catch(() => null)
  if (!kept) return { url: hostAddress(path), close() {} }
  const type = types[path.split('.').at(-1)?.split('?')[0]?.toLowerCase() ?? ''] ?? ''
  const url = URL.createObjectURL(kept.slice(0, kept.size, type))
  return { url, close: () => URL.revokeObjectURL(url) }
}
