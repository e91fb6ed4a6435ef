import type { Reply, RequestOptions } from './RequestOptions.ts'

/** The place in the chain for a cache of replies. The product keeps none: everything passes unchanged. */
export class NetCacheInterceptor {
  onRequest = (options: RequestOptions): RequestOptions => options
  onResponse = (reply: Reply): Reply => reply
}
