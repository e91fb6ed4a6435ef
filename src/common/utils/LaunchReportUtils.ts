import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { postStatistics } from './postStatistics.ts'

/** What happened to a launch page. */
export class EventType {
  static readonly exposure = new EventType('EXPOSURE')
  static readonly click = new EventType('CLICK')

  private constructor(readonly value: string) {}
}

export class LaunchReportUtils {
  /** Counts what a pupil did with a launch page. Nothing is counted without a pupil or a page. */
  static async dataCollect(
    userId: string | null | undefined,
    id: string | null | undefined,
    events: readonly EventType[],
  ): Promise<boolean> {
    if (!VLString.isNotEmpty(userId) || !VLString.isNotEmpty(id)) return false
    const loadImgStat = events.map(({ value }) => ({ id, eventType: value }))
    return postStatistics({ userId, loadImgStat, topic: 'LOAD_IMG_EVENT' })
  }
}
