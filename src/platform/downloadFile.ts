import { HttpFailure, type HttpRequest, sendHttp } from './HttpTransport.ts'

/** A Wi-Fi that wants a log-in first answers every address with its own page. */
const isWebPage = async (file: Blob) => /^\s*<(!doctype html|html)/i.test(await file.slice(0, 100).text())

/** Milliseconds that the server may keep silent, also in the middle of the file. */
const timeout = 30_000

/** The file at an address, whole. Rejects with an `HttpFailure` when there is none, it is empty or a web page. */
export async function downloadFile(
  url: string,
  options: Pick<HttpRequest, 'signal' | 'onProgress'> = {},
): Promise<Blob> {
  const { href } = new URL(url, document.baseURI)
  const { status, file } = await sendHttp({
    ...options,
    method: 'GET',
    url: href,
    responseType: 'file',
    timeout,
  })
  if (status !== 200) throw new HttpFailure('network', `HTTP request failed, statusCode: ${status}, ${href}`)
  if (!file?.size) throw new HttpFailure('network', `The file is empty: ${href}`)
  if (await isWebPage(file)) throw new HttpFailure('network', `A web page came in place of the file: ${href}`)
  return file
}
