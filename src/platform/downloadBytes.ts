import { HttpFailure, type HttpRequest, sendHttp } from './HttpTransport.ts'

/** A Wi-Fi that wants a log-in first answers every address with its own page. */
const isWebPage = (bytes: Uint8Array) =>
  /^\s*<(!doctype html|html)/i.test(new TextDecoder().decode(bytes.subarray(0, 100)))

/** The file at an address, whole. Rejects with an `HttpFailure` when there is none, it is empty or a web page. */
export async function downloadBytes(
  url: string,
  options: Pick<HttpRequest, 'signal' | 'onProgress'> = {},
): Promise<Uint8Array<ArrayBuffer>> {
  const { href } = new URL(url, document.baseURI)
  const { status, bytes } = await sendHttp({ ...options, method: 'GET', url: href, responseType: 'bytes' })
  if (status !== 200) throw new HttpFailure('network', `HTTP request failed, statusCode: ${status}, ${href}`)
  if (!bytes?.length) throw new HttpFailure('network', `The file is empty: ${href}`)
  if (isWebPage(bytes)) throw new HttpFailure('network', `A web page came in place of the file: ${href}`)
  return bytes
}
