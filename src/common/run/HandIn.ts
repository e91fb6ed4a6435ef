import { ReportManager } from '@/common/report/ReportManager.ts'

/** Hands answers in exactly once, however often the pupil asks for it. */
export class HandIn {
  private status: 'open' | 'running' | 'accepted' = 'open'

  /** While the answers are on their way, and once the server has them. */
  get isClosed(): boolean {
    return this.status !== 'open'
  }

  get isAccepted(): boolean {
    return this.status === 'accepted'
  }

  /**
   * `send` answers whether the server has accepted the answers; an error is a no. Gives null when there was nothing to
   * do, since they are on their way or accepted already. The module key names the exercise in the report of an error.
   */
  async run(moduleKey: string, send: () => Promise<boolean>): Promise<boolean | null> {
    if (this.isClosed) return null
    this.status = 'running'
    const isAccepted = await send().catch(error => {
      ReportManager.getInstance().handleRequestError(moduleKey, error)
      return false
    })
    this.status = isAccepted ? 'accepted' : 'open'
    if (isAccepted) ReportManager.getInstance().resetErrorCount()
    return isAccepted
  }
}
