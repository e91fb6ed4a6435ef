import type { JsonMap } from '@/platform/json.ts'
import { VLBriefTimerMixin } from '@/plugins/base_kit/base/utils/VLBriefTimer.ts'

/** 1: form fields with those of the session added. 2: JSON. */
export type BodyMode = 1 | 2

/** 1: the API host. 2: the common host, for the paths under "/apiv2/common/". */
export type HostMode = 1 | 2

interface VLDioRequestTaskFields {
  path: string
  data?: JsonMap | null
  bodyMode?: BodyMode
  hostMode?: HostMode
  /** Takes the place of the host when it is not empty. */
  shopHost?: string | null
  cancelToken?: AbortController | null
  /** Covers the screen while the request runs. */
  showLoading?: boolean
  /** Gives a transport error inside the response in place of raising it. */
  catchError?: boolean
  /** It changes something on the server, of which others have to hear also when its screen has gone. */
  outlivesScreen?: boolean
}

/** One request to the back end. */
export class VLDioRequestTask extends VLBriefTimerMixin(Object) {
  readonly path: string
  readonly method = 'POST'
  data: JsonMap | null
  readonly bodyMode: BodyMode
  readonly hostMode: HostMode
  readonly shopHost: string | null
  cancelToken: AbortController | null
  showLoading: boolean
  readonly catchError: boolean
  readonly outlivesScreen: boolean
  /** Gives the screen free while the request still runs. */
  dismissLoading = () => {}

  constructor({
    path,
    data = null,
    bodyMode = 2,
    hostMode = 1,
    shopHost = null,
    cancelToken = null,
    showLoading = true,
    catchError = false,
    outlivesScreen = false,
  }: VLDioRequestTaskFields) {
    super()
    this.path = path
    this.data = data
    this.bodyMode = bodyMode
    this.hostMode = hostMode
    this.shopHost = shopHost
    this.cancelToken = cancelToken
    this.showLoading = showLoading
    this.catchError = catchError
    this.outlivesScreen = outlivesScreen
  }
}
