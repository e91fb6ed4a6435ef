import type { Axios } from 'axios'
import { NetCacheInterceptor } from './NetCacheInterceptor.ts'
import { OptionInterceptor } from './OptionInterceptor.ts'
import { RequestInterceptor } from './RequestInterceptor.ts'

/** The fixed chain that every exchange passes. */
export class DioClientInterceptors {
  static readonly shared = new DioClientInterceptors()

  readonly option = new OptionInterceptor()
  readonly cache = new NetCacheInterceptor()
  readonly request = new RequestInterceptor()

  addTo({ interceptors }: Axios): void {
    interceptors.request.use(this.option.onRequest)
    interceptors.request.use(this.cache.onRequest)
    interceptors.response.use(this.cache.onResponse)
    interceptors.response.use(this.request.onResponse)
    // Last, so that it also gets what `onResponse` refuses.
    interceptors.response.use(undefined, this.request.onError)
  }
}
