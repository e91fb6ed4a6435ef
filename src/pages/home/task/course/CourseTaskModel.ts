import { mapsIn } from '@/platform/json.ts'
import { lenientText, serverRecord } from '@/plugins/base_kit/base/utils/serverRecord.ts'

export const courseTaskFields = {
  id: lenientText,
  appCourseId: lenientText,
  name: lenientText,
  /** "2" once the time for it has ended. */
  status: lenientText,
  dateStart: lenientText,
  dateEnd: lenientText,
}

/** A course task as the lists show it. */
export class CourseTaskModel extends serverRecord(courseTaskFields) {
  static fromJsonList(data: unknown): CourseTaskModel[] {
    return mapsIn(data).map(each => CourseTaskModel.fromJson(each))
  }
}
