import { ActivityMaterialType } from '@/pages/events/models/ActivityMaterialType.ts'
import { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { JsonMap } from '@/platform/json.ts'
import { type Field, jsonRecord, record } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { AppCourseNotice } from './AppCourseNotice.ts'
import { AssistantInfo } from './AssistantInfo.ts'
import { MockExamNotice } from './MockExamNotice.ts'
import { RecentMsgNotice } from './RecentMsgNotice.ts'

const readEvent = (json: unknown) =>
  EventsTaskModel.fromJson(json, { defaultActivityMaterialType: ActivityMaterialType.video })

/** Null when they are no list; what is no event is left out. */
const events: Field<EventsTaskModel[]> = {
  read: value => (Array.isArray(value) ? value.map(readEvent).filter(event => event !== null) : null),
  write: values => values.map(event => event.toJson()),
  writesNull: true,
}

/** What the home tab tells a pupil at a glance. */
export class HomeNoticeModel extends jsonRecord({
  recentMsgNotice: record(RecentMsgNotice),
  mockExamNotice: record(MockExamNotice),
  appCourseNotice: record(AppCourseNotice),
  assistantInfo: record(AssistantInfo),
  activities: events,
}) {
  /** The assistant has an entry of their own in the host's store. */
  override toJson(): JsonMap {
    const { assistantInfo: _, ...json } = super.toJson()
    return json
  }
}
