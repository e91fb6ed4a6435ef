import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FeedbackMediaUtils } from './FeedbackMediaUtils.ts'

interface Feedback {
  content: string
  /** The addresses of pictures and videos. */
  media?: readonly string[]
  /** The address of the host's log. */
  logFile?: string | null
  showLoading?: boolean
}

/** Tells customer service what the pupil has written. */
export function feedbackTask({
  content,
  media = [],
  logFile,
  showLoading = true,
}: Feedback): VLDioRequestTask {
  const data = {
    content,
    photos: media.join('|'),
    userId: UserData.loggedUserData?.id ?? '',
    mac: FeedbackMediaUtils.deviceId,
    ...(logFile ? { logFile } : {}),
  }
  return new VLDioRequestTask({ path: '/apiv2/student/user/feedback', data, showLoading })
}
