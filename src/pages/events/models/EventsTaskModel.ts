import { asMap } from '@/platform/json.ts'
import { bool, type Field, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ActivityMaterialType } from './ActivityMaterialType.ts'

const materialType: Field<ActivityMaterialType> = {
  read: value => ActivityMaterialType.fromValue(value),
  write: ({ value }) => value,
  writesNull: true,
}

const EventRecord = jsonRecord({
  id: text,
  title: text,
  subTitle: text,
  coverUrl: text,
  detailUrl: text,
  activityMaterialType: materialType,
  beginAt: text,
  endAt: text,
  description: text,
  rangeType: text,
  shelvesStatus: integer,
  shelvesTime: text,
  shareNum: integer,
  createAt: text,
  createBy: text,
  registerLimitType: integer,
  activityResultUrl: text,
  schoolNum: integer,
  inviteUserNum: integer,
  studentCount: integer,
  worksCount: integer,
  clazzId: text,
  clazzName: text,
  /** False when the pupil did not qualify. */
  allowJoin: bool,
})
const Base: new () => InstanceType<typeof EventRecord> = EventRecord

interface ReadingOptions {
  /** For an event whose kind is missing or unknown. */
  defaultActivityMaterialType?: ActivityMaterialType | null
}

/** A contest that pupils enter with a dub or a reading. */
export class EventsTaskModel extends Base {
  /** Null for what has no id, or no kind. */
  static fromJson(
    json: unknown,
    { defaultActivityMaterialType = null }: ReadingOptions = {},
  ): EventsTaskModel | null {
    const map = asMap(json)
    if (!map) return null
    const event = Object.assign(new EventsTaskModel(), EventRecord.fromJson(map))
    event.activityMaterialType ??= defaultActivityMaterialType
    return event.id === null || !event.activityMaterialType ? null : event
  }
}
