import { toBase64 } from './base64.ts'
import { FileStore } from './FileStore.ts'
import { MethodChannel } from './MethodChannel.ts'

/** The part that begins at the offset, of at most that length; without them the whole file. */
async function read(args: unknown): Promise<string | null> {
  const { path, offset, length } = Object(args)
  const file = await FileStore.read(String(path))
  const start = Number(offset) || 0
  return file && toBase64(file.slice(start, length == null ? file.size : start + Number(length)))
}

/** Lets the host read, in Base64, a file of the module whose path it was given, such as one to save or to mix. */
export function serveFiles(): void {
  new MethodChannel('velmoStudent.File').setMethodCallHandler((method, args) =>
    method === 'read' ? read(args) : null,
  )
}
