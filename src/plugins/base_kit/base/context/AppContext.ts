import { asMap, type JsonMap, readMap } from '@/platform/json.ts'
import { VLLog } from '../../VLLog.ts'

const tag = 'AppContext'

/** What the host app tells about itself: its host name and the headers that every request carries. */
export class AppContext {
  static readonly shared = new AppContext()

  host: string | null = null
  requestPublicHeaders: JsonMap | null = null

  /** Takes the host's data, a map or the JSON text of one. */
  refreshContextByData(data: unknown): void {
    if (data === null || data === undefined) return
    const map = readMap(data)
    if (!map) {
      VLLog.i(tag, 'AppContext.getUserDate.return: null')
      return
    }
    VLLog.i(tag, `AppContext.getUserDate.jsonText:\n${JSON.stringify(map, null, 2)}`)
    const { host = null, requestPublicHeaders = null } = map
    if (host !== null && typeof host !== 'string') {
      VLLog.i(tag, 'AppContext.getUserDate.error: "host" is no text')
      return
    }
    this.host = host
    const headers = asMap(requestPublicHeaders)
    if (headers || requestPublicHeaders === null) this.requestPublicHeaders = headers
    else VLLog.i(tag, 'AppContext.getUserDate.error: "requestPublicHeaders" is no map')
  }

  toString(): string {
    return `{\n"host": "${this.host}",\n"requestPublicHeaders": ${JSON.stringify(this.requestPublicHeaders)}\n}`
  }
}
