import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { asMap } from '@/platform/json.ts'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { type FeedbackModel, FeedbackPageModel } from '../model/FeedbackModel.ts'
import { FeedbackMediaUtils } from './FeedbackMediaUtils.ts'

interface Feedback {
  content: string
  /** The addresses of pictures and videos. */
  media?: readonly string[]
  /** The address of the host's log. */
  logFile?: string | null
}

type RequestOptions = Partial<Pick<VLDioRequestTask, 'showLoading' | 'cancelToken'>>

const sender = () => ({ userId: UserData.loggedUserData?.id ?? '', mac: FeedbackMediaUtils.deviceId })

/** Asks for a page of what the pupil has told customer service. */
export function feedbacksTask(page: number, pageSize: number, options: RequestOptions): VLDioRequestTask {
  const data = { ...sender(), page, pageSize }
  return new VLDioRequestTask({ path: '/apiv2/student/user/myFeedback', data, ...options })
}

/** Of the answer to it. Null for each that cannot be read. */
export function readFeedbacks(data: unknown): (FeedbackModel | null)[] {
  const page = asMap(data) ?? {}
  return (
    FeedbackPageModel.fromJson({ ...page, pageContents: page.pageContents ?? page.list }).pageContents ?? []
  )
}

/** In ms, by how much the clocks of the phone and of the server may differ. */
const clockDifference = 10 * 60_000

/** Tells customer service what the pupil has written on a page. */
export class FeedbackSender {
  private firstTry: number | null = null

  constructor(private readonly screen: Pick<AppWidgetStateNetRequest, 'postTask'>) {}

  /** Fails unless the server has it. One whose receipt was lost does not go out again. */
  async send({ content, media = [], logFile }: Feedback, options: RequestOptions = {}): Promise<void> {
    const photos = media.join('|')
    if (this.firstTry !== null && (await this.hasArrived(content, photos, options))) return
    this.firstTry ??= Date.now()
    const data = { ...sender(), content, photos, ...(logFile ? { logFile } : {}) }
    const task = new VLDioRequestTask({ path: '/apiv2/student/user/feedback', data, ...options })
    await this.screen.postTask(task, { returnSuccessOnly: true })
  }

  /** The pupil may have written the same long ago. */
  private async hasArrived(content: string, photos: string, options: RequestOptions): Promise<boolean> {
    const { data } = await this.screen.postTask(feedbacksTask(1, 10, options))
    const since = (this.firstTry ?? 0) - clockDifference
    return readFeedbacks(data).some(
      known =>
        known?.content === content &&
        (known.photos ?? '') === photos &&
        Number(parseDate(known.createAt ?? '')) >= since,
    )
  }
}
