import { toBase64 } from './base64.ts'
import { FileStore } from './FileStore.ts'
import { MethodChannel } from './MethodChannel.ts'

interface Loan {
  file: Blob
  /** How much of the file the host has read, from 0 to 1. */
  onRead: (share: number) => void
}

const loans = new Map<string, Loan>()
let loanCount = 0

/**
 * Lends the host a file of the module, under a path that ends with the file's own. The host reads it until it is taken
 * back. A file that the host keeps itself stays under its path.
 */
export async function lendFile(
  path: string,
  onRead: Loan['onRead'],
): Promise<{ path: string; takeBack(): void }> {
  const file = await FileStore.read(path).catch(() => null)
  if (!file) return { path, takeBack() {} }
  loanCount += 1
  const lent = `lent/${loanCount}/${path}`
  loans.set(lent, { file, onRead })
  return { path: lent, takeBack: () => void loans.delete(lent) }
}

/** The part that begins at the offset, of at most that length; without them the whole file. */
async function read(args: unknown): Promise<string | null> {
  const { path, offset, length } = Object(args)
  const loan = loans.get(String(path))
  const file = loan?.file ?? (await FileStore.read(String(path)))
  if (!file) return null
  const start = Number(offset) || 0
  const end = Math.min(file.size, length == null ? file.size : start + Number(length))
  const content = await toBase64(file.slice(start, end))
  loan?.onRead(end / file.size)
  return content
}

/** Lets the host read, in Base64, a file of the module whose path it was given, such as one to save or to mix. */
export function serveFiles(): void {
  new MethodChannel('velmoStudent.File').setMethodCallHandler((method, args) =>
    method === 'read' ? read(args) : null,
  )
}
