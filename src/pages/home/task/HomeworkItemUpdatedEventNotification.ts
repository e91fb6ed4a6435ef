import { EventNotification } from '@/common/events/EventNotification.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'

/** The status of a homework item has changed. */
export class HomeworkItemUpdatedEventNotification extends EventNotification {
  constructor(readonly taskItem: TaskBadDetailsData) {
    super('HomeworkItemUpdatedEventNotification')
  }
}
