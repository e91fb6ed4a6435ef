import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { noteReceipt } from '../run/receipts.ts'
import { EventNotification } from './EventNotification.ts'

interface FinishCourseTaskFields {
  taskItem?: CourseTaskDetailsItem | null
  /** The pages that hear of it do not look for the item's next step. */
  skipFollowUp?: boolean
  /** It was sent, but the server may not have it, or sends it back. */
  isUnsure?: boolean
}

/** An item of a course task was finished; the host does not tell which. */
export class FinishCourseTask extends EventNotification {
  readonly taskItem: CourseTaskDetailsItem | null
  readonly skipFollowUp: boolean
  readonly isUnsure: boolean

  constructor({ taskItem = null, skipFollowUp = false, isUnsure = false }: FinishCourseTaskFields = {}) {
    super('FinishCourseTask')
    this.taskItem = taskItem
    this.skipFollowUp = skipFollowUp
    this.isUnsure = isUnsure
  }

  override fireEvent(): void {
    noteReceipt(this.taskItem?.id, this)
    super.fireEvent()
  }
}
