import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { sendPart } from '../sendPart.ts'
import { sendSnapshot } from './snapshot.ts'

interface StoredObject {
  type: string
  content: Buffer
}

const anyPage = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, PUT',
  'access-control-allow-headers': '*',
}

function* inHalves(content: Buffer, cut: boolean) {
  const middle = Math.ceil(content.length / 2)
  yield content.subarray(0, middle)
  if (cut) throw new Error('cut off')
  yield content.subarray(middle)
}

/**
 * Keeps objects until the back end stops. Each bucket has a host name of its own: an object lies at
 * http://<bucket>.<domain>/<key>.
 */
export class ObjectStorage {
  private readonly objects = new Map<string, StoredObject>()

  /** The path of an object over all buckets, or null for a request to another service. */
  static pathOf(request: IncomingMessage): string | null {
    const [, bucket] = /^([\w-]+)\.localhost/.exec(request.headers.host ?? '') ?? []
    return bucket ? `/${bucket}${request.url}` : null
  }

  /** Puts an object there that was stored before the back end started. */
  keep(path: string, content: string): void {
    this.objects.set(path, { type: 'application/json', content: Buffer.from(content) })
  }

  /** With `cut` the connection breaks in the middle of the object. */
  answer(
    path: string,
    request: IncomingMessage,
    response: ServerResponse,
    { content, cut = false }: { content: Buffer; cut?: boolean | undefined },
  ): void {
    if (sendSnapshot(request, response)) return
    const found = this.objects.get(path)
    if (request.method === 'PUT') {
      this.objects.set(path, { type: request.headers['content-type'] ?? 'application/octet-stream', content })
    }
    if (request.method !== 'GET') response.writeHead(204, anyPage).end()
    else if (!found) response.writeHead(404, anyPage).end()
    else
      sendPart(request, response, {
        type: found.type,
        size: found.content.length,
        read: (start, end) => Readable.from(inHalves(found.content.subarray(start, end + 1), cut)),
      })
  }
}
