import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The pupil's latest message, and how many are new. */
export class RecentMsgNotice extends jsonRecord({
  newMessageCount: integer,
  lastMessageContent: text,
  lastMessageTime: text,
  noticeCategory: integer,
}) {}
