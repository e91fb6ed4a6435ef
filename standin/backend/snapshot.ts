import type { IncomingMessage, ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import { sendFile } from '../sendFile.ts'

const picture = fileURLToPath(new URL('media/snapshot-park.jpg', import.meta.url))

/** The object storage makes a picture of every video that it has. Here it is always the same one. */
export function sendSnapshot(request: IncomingMessage, response: ServerResponse): boolean {
  const isWanted = Boolean(request.url?.includes('x-oss-process=video/snapshot'))
  if (isWanted) sendFile(request, response, picture)
  return isWanted
}
