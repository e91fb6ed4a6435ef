import type { FeedbackMediaType } from '../utils/FeedbackMediaUtils.ts'

/** A picture or a video that the pupil has picked, on its way to being sent. */
export class FeedbackLocalMedia {
  coverPath: string | null = null
  durationMs: number | null = null
  status: 'processing' | 'ready'
  /** Of making a video smaller, from 0 to 100. */
  progress = 0
  /** Set once it is uploaded, so that no other try does so again. */
  uploadedUrl: string | null = null
  /** Ends the processing. */
  readonly removal = new AbortController()

  constructor(
    readonly type: FeedbackMediaType,
    public path: string,
  ) {
    this.status = type === 'video' ? 'processing' : 'ready'
  }
}
