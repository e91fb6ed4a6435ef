import { ApiError } from './ApiError.ts'
import { TransportError } from './TransportError.ts'

/** Whether the pupil needs no word of a failed request: they have left, or the server has told them. */
export const isKnownFailure = (error: unknown): boolean =>
  TransportError.isCancel(error) || (error instanceof ApiError && error.isTold)
