import { createReadStream, existsSync, statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { basename, dirname, extname } from 'node:path'
import { sendPart } from './sendPart.ts'

const contentTypes: Record<string, string> = {
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.mp4': 'video/mp4',
  '.m3u8': 'application/vnd.apple.mpegurl',
  '.m4s': 'video/iso.segment',
  '.pdf': 'application/pdf',
  '.json': 'application/json',
}

export function sendFile(request: IncomingMessage, response: ServerResponse, file: string): void {
  if (!existsSync(file) || !statSync(file).isFile()) {
    response.writeHead(404).end()
    return
  }
  // The build gives each version of such a file a name of its own.
  if (basename(dirname(file)) === 'assets') response.setHeader('cache-control', 'max-age=31536000, immutable')
  sendPart(request, response, {
    type: contentTypes[extname(file)] ?? 'application/octet-stream',
    size: statSync(file).size,
    read: (start, end) => createReadStream(file, { start, end }),
  })
}
