import { NetCacheInterceptor } from './NetCacheInterceptor.ts'
import { OptionInterceptor } from './OptionInterceptor.ts'
import { RequestInterceptor } from './RequestInterceptor.ts'
import type { Reply, RequestOptions } from './RequestOptions.ts'

/** The fixed chain that every exchange passes. */
export class DioClientInterceptors {
  static readonly shared = new DioClientInterceptors()

  readonly option = new OptionInterceptor()
  readonly cache = new NetCacheInterceptor()
  readonly request = new RequestInterceptor()

  /** Sends a request and gives its reply, or throws what the chain makes of the failure. */
  async pass(options: RequestOptions, send: (options: RequestOptions) => Promise<Reply>): Promise<Reply> {
    try {
      const reply = await send(this.cache.onRequest(this.option.onRequest(options)))
      return this.request.onResponse(this.cache.onResponse(reply))
    } catch (error) {
      return this.request.onError(error)
    }
  }
}
