import { asMap, isMap } from '@/platform/json.ts'
import {
  lenientInteger,
  lenientText,
  records,
  serverRecord,
} from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { courseTaskFields } from './CourseTaskModel.ts'

const Task = serverRecord({
  ...courseTaskFields,
  createAt: lenientText,
  finishedStudentCount: lenientInteger,
  /** What the teacher says to it. */
  notifyMsg: lenientText,
  /** The teacher's picture and name. */
  headPortraitUrl: lenientText,
  createBy: lenientText,
  itemList: records(CourseTaskDetailsItem),
})

/** A course task with its exercises. */
export class CourseTaskDetailsModel extends Task {
  static override fromJson<Of extends object>(this: new () => Of, json: unknown): Of {
    const task = Task.fromJson(json)
    for (const item of task.itemList) item.appCourseId = task.appCourseId
    return Object.assign(new this(), task)
  }

  /** The tasks of a page as the server answers it, bare or wrapped once or twice. Null when there is no list. */
  static listOfPage(data: unknown): CourseTaskDetailsModel[] | null {
    const page = asMap(data)
    const inner = page ? (page.pageContents ?? page.data) : data
    const list = asMap(inner)?.pageContents ?? inner
    if (!Array.isArray(list)) return null
    return list.filter(isMap).map(each => CourseTaskDetailsModel.fromJson(each))
  }
}
