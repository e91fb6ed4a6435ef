import { HttpFailure, type HttpRequest, sendHttp } from './HttpTransport.ts'

/** The file at an address, whole. Rejects with an `HttpFailure` when there is none or it is empty. */
export async function downloadBytes(
  url: string,
  options: Pick<HttpRequest, 'signal' | 'onProgress'> = {},
): Promise<Uint8Array<ArrayBuffer>> {
  const { href } = new URL(url, document.baseURI)
  const { status, bytes } = await sendHttp({ ...options, method: 'GET', url: href, responseType: 'bytes' })
  if (status !== 200) throw new HttpFailure('network', `HTTP request failed, statusCode: ${status}, ${href}`)
  if (!bytes?.length) throw new HttpFailure('network', `The file is empty: ${href}`)
  return bytes
}
