import { bool, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'

/** One message to the pupil. */
export class NoticeDetails extends jsonRecord({
  id: lenientText,
  userId: lenientText,
  title: lenientText,
  read: bool,
  noticeCategory: lenientInteger,
  createAt: lenientText,
  actionType: lenientInteger,
  content: lenientText,
  /** A JSON object with what the message is about. */
  extraData: lenientText,
  link: lenientText,
}) {
  /** Whether the card offers to delete it. */
  showDelete = false

  setRead(): void {
    this.read = true
  }
}
