import { toBase64 } from './base64.ts'
import { FileStore } from './FileStore.ts'
import { MethodChannel } from './MethodChannel.ts'

async function read(path: string): Promise<string | null> {
  const bytes = await FileStore.read(path)
  return bytes && toBase64(new Blob([bytes]))
}

/** Lets the host read, in Base64, a file of the module whose path it was given, such as one to save or to mix. */
export function serveFiles(): void {
  new MethodChannel('velmoStudent.File').setMethodCallHandler((method, args) =>
    method === 'read' ? read(String(Object(args).path)) : null,
  )
}
