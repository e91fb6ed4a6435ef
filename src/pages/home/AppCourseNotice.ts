import { integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** How many course tasks wait for the pupil. */
export class AppCourseNotice extends jsonRecord({ unfinishedAppCourseTaskCount: integer }) {}
