import { jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The teacher who looks after the pupil's study card. */
export class AssistantInfo extends jsonRecord({
  assistantName: text,
  assistantPhone: text,
  assistantWeChat: text,
}) {}
