import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { asMap } from '@/platform/json.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { noteReceipt } from '../run/receipts.ts'
import { EventNotification } from './EventNotification.ts'

interface FinishHomeworkTaskFields {
  taskItem?: TaskBadDetailsData | null
  /** It was sent, but the server may not have it, or sends it back. */
  isUnsure?: boolean
  data?: unknown
}

/** A homework item was finished, in the module (with the item) or in the host (with what the host tells of it). */
export class FinishHomeworkTask extends EventNotification {
  readonly taskItem: TaskBadDetailsData | null
  readonly isUnsure: boolean

  constructor({ taskItem = null, isUnsure = false, data = null }: FinishHomeworkTaskFields = {}) {
    super('FinishHomeworkTask', data)
    this.taskItem = taskItem
    this.isUnsure = isUnsure
  }

  override fireEvent(): void {
    noteReceipt(this.taskItem?.id, this)
    super.fireEvent()
  }

  /** Of what the host has finished. It gives the number as it got it, or as a text. */
  get homeworkType(): HomeworkType | null {
    return HomeworkType.fromValue(Number(asMap(this.data)?.flag))
  }
}
