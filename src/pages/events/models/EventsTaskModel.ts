import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import {
  bool,
  type Field,
  forgiving,
  integer,
  jsonRecord,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { ActivityMaterialType } from './ActivityMaterialType.ts'
import { type ActivityStatus, activityStatusLabels } from './ActivityStatus.ts'

const materialType: Field<ActivityMaterialType> = {
  read: value => ActivityMaterialType.fromValue(value),
  write: ({ value }) => value,
  writesNull: true,
}

const EventRecord = jsonRecord(
  forgiving({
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
  }),
)
const Base: new () => InstanceType<typeof EventRecord> = EventRecord

const tell = (text: string) => void FlutterVLBaseMCPlugin.shared.toast(text)

interface ReadingOptions {
  /** For an event whose kind is missing or unknown. */
  defaultActivityMaterialType?: ActivityMaterialType | null
}

/** A contest that pupils enter with a dub or a reading. */
export class EventsTaskModel extends Base {
  /** The entry whose place, as the pupil has agreed, is taken by what comes next. */
  replacedId: string | null = null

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

  /** For one attempt. */
  toReplace(replacedId: string): EventsTaskModel {
    return Object.assign(new EventsTaskModel(), this, { replacedId })
  }

  get isReading(): boolean {
    return this.activityMaterialType === ActivityMaterialType.reading
  }

  /** "2024/03/05~2024/03/19" */
  get period(): string {
    const [begin, end] = [this.beginAt, this.endAt].map(
      each => DateUtil.transformDateString(each) ?? '----/--/--',
    )
    return `${begin}~${end}`
  }

  /** At this moment. Without both its dates an event has not begun. */
  getActivityStatus(): ActivityStatus {
    const { beginAt, endAt } = this
    if (!VLString.isNotEmpty(beginAt) || !VLString.isNotEmpty(endAt)) return 'notStart'
    if (DateUtil.compareCurrentDate(beginAt)) return 'notStart'
    return DateUtil.compareCurrentDate(endAt) ? 'doing' : 'end'
  }

  /** Whether nobody can enter the event now, which the pupil is told. */
  limitTodo({ showToast = true } = {}): boolean {
    const status = this.getActivityStatus()
    if (status === 'doing') return false
    if (showToast) tell(`活动${activityStatusLabels[status]}`)
    return true
  }

  /** Whether the pupil may not enter the event, of which they are told why. */
  refusesEntry(): boolean {
    if (this.allowJoin !== false) return this.limitTodo()
    tell('很遗憾你未入围，无法参赛哦')
    return true
  }
}
