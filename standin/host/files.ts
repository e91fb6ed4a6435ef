import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { tmpdir } from 'node:os'
import { dirname, join, normalize } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { sendFile } from '../sendFile.ts'

/** What the phone keeps, such as recordings. It outlives the stand-in, as it outlives the app. */
const folder = join(tmpdir(), 'velmo-phone')

/** Keeps a file of the host page, serves it to a player, or clears away a file or a folder. */
export async function phoneFiles(request: IncomingMessage, response: ServerResponse): Promise<void> {
  const { pathname } = new URL(request.url ?? '/', 'http://phone')
  const file = join(folder, normalize(decodeURIComponent(pathname)))
  if (request.method === 'PUT') {
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, await buffer(request))
    response.writeHead(204).end()
  } else if (request.method === 'DELETE') {
    rmSync(file, { recursive: true, force: true })
    response.writeHead(204).end()
  } else {
    sendFile(request, response, file)
  }
}
