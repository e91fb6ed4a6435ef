import type { IncomingMessage, ServerResponse } from 'node:http'
import { pipeline, type Readable } from 'node:stream'

interface Content {
  type: string
  size: number
  /** From the first byte to the last one, both included. */
  read(start: number, end: number): Readable
}

/** Sends a file, or the part of it that a media player asks for. */
export function sendPart(
  request: IncomingMessage,
  response: ServerResponse,
  { type, size, read }: Content,
): void {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '') ?? []
  const start = Number(from ?? 0)
  const end = Math.min(to ? Number(to) : size - 1, size - 1)
  if (from && start > end) {
    response.writeHead(416, { 'content-range': `bytes */${size}` }).end()
    return
  }
  response.writeHead(from ? 206 : 200, {
    'content-type': type,
    'content-length': end - start + 1,
    'accept-ranges': 'bytes',
    'access-control-allow-origin': '*',
    ...(from ? { 'content-range': `bytes ${start}-${end}/${size}` } : {}),
  })
  // A file that cannot be read to its end breaks the connection, as on any server.
  pipeline(read(start, end), response, () => {})
}
