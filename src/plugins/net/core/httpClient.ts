import { Axios } from 'axios'
import { DioClientInterceptors } from './DioClientInterceptors.ts'
import { sendRequest } from './sendRequest.ts'

/** How long the back end may keep silent. */
const timeout = 10_000

export const httpClient = new Axios({ adapter: sendRequest, timeout })
DioClientInterceptors.shared.addTo(httpClient)
