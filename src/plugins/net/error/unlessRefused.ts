import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { sessionEndedState } from '../response/ResponseData.ts'
import { ApiError } from './ApiError.ts'
import { TransportError } from './TransportError.ts'

/**
 * For a failed question to the server: null where it does not tell, or cannot, which holds nobody up. Without a line, or a
 * session, it fails all the same.
 */
export function unlessRefused(error: unknown): null {
  const isEnded = error instanceof ApiError && error.state === String(sessionEndedState)
  const isSilent = error instanceof TransportError && !error.isReply
  if (isEnded || isSilent) throw error
  VLLog.w('net', String(error))
  return null
}
