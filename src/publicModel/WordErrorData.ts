import {
  bool,
  forgiving,
  integer,
  jsonRecord,
  record,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { FalliblePoints, QualifiedPoints } from './FalliblePoints.ts'

/** The source of what pupils read and answer in courses. That of homework is its category. */
export const courseSource = 200

/** Has no key in the JSON form while it is null. */
const optionalText = { ...text, write: (value: string) => value }

/** What the statistics learn of the reading of one homework item. */
export class WordErrorData extends jsonRecord(
  forgiving({
    falliblePoints: record(FalliblePoints),
    itemId: text,
    clazzId: text,
    source: integer,
    studentId: text,
    partUpdate: bool,
    qualifiedPoints: record(QualifiedPoints),
    appCourseId: optionalText,
    appCourseTaskItemId: optionalText,
  }),
) {}
