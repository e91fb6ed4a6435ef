import type { ViewState } from '@/common/widgets/ViewState.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { readMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import type { BannerImageList } from '@/publicModel/BannerImageList.ts'
import { BasicInfo } from '@/publicModel/BasicInfo.ts'
import type { AppCourseNotice } from './AppCourseNotice.ts'
import type { ExamRoomDataDetails } from './exam_room/ExamRoomDataDetails.ts'
import { ExamRoomModel } from './exam_room/ExamRoomModel.ts'
import { HomeNoticeModel } from './HomeNoticeModel.ts'
import type { MockExamNotice } from './MockExamNotice.ts'
import type { RecentMsgNotice } from './RecentMsgNotice.ts'
import { recommendedModules } from './recommendedModules.ts'
import { CourseTaskModel } from './task/course/CourseTaskModel.ts'
import type { ExamOnlineData } from './task/exam/ExamOnlineData.ts'
import { ExamOnlineModel } from './task/exam/ExamOnlineModel.ts'
import { TaskBadModel } from './task/TaskBadModel.ts'
import type { TaskBagList } from './task/TaskBagList.ts'

type Reply = ResponseData | null

/** The tab shows the first of each list; another page has them all. */
const shownTasks = 2

/** The record that a reply holds, or null for a refusal and for what can't be read. */
function read<T>(reply: Reply, record: (data: unknown) => T): T | null {
  if (!reply?.isSuccess) return null
  try {
    return record(reply.data ?? {})
  } catch (error) {
    VLLog.e('HomeData', String(error))
    return null
  }
}

/**
 * The first tasks of a list. One that is refused stays as it was, or null when it has never come; one that nobody has
 * asked for is empty.
 */
function takeTasks<T>(reply: Reply, before: readonly T[] | null, tasks: readonly T[] | null | undefined) {
  return reply ? (tasks?.slice(0, shownTasks) ?? before) : []
}

/** What the home tab shows of a pupil. */
export class HomeData {
  banners: readonly BannerImageList[] = []
  /** Take the place of the banners. */
  activities: readonly EventsTaskModel[] = []
  noticeViewState: ViewState = 'init'
  recentMsgNotice: RecentMsgNotice | null = null
  mockExamNotice: MockExamNotice | null = null
  appCourseNotice: AppCourseNotice | null = null
  recommendModules: readonly ExamModuleModel[] = []
  homeworkBags: readonly TaskBagList[] | null = null
  courseTasks: readonly CourseTaskModel[] | null = null
  mockExams: readonly ExamOnlineData[] | null = null
  examRooms: readonly ExamRoomDataDetails[] | null = null
  /** Whose tasks these are. */
  private clazzId: string | null = null

  get unfinishedMockExamCount(): number {
    return this.mockExamNotice?.unfinishedMockExamCount ?? 0
  }

  get unfinishedCourseTaskCount(): number {
    return this.appCourseNotice?.unfinishedAppCourseTaskCount ?? 0
  }

  /** Gives the picture of the dubbing challenge, which another tab shows. Damaged settings are as good as none. */
  takeBasicInfo(settings: unknown): BannerImageList | null {
    const groups = BasicInfo.fromJson(readMap(settings) ?? {}).newBanners ?? []
    const picturesAt = (location: string) =>
      groups.filter(group => group.bannerLocation === location).flatMap(group => group.bannerImgs ?? [])
    this.banners = picturesAt('1')
    return picturesAt('3').findLast(({ videoId }) => videoId) ?? null
  }

  /** A refusal leaves what is there. A summary without a word on mock exams says nothing of the others either. */
  takeSummary(reply: Reply): HomeNoticeModel | null {
    const summary = read(reply, data => HomeNoticeModel.fromJson(data))
    this.noticeViewState = summary || this.noticeViewState === 'content' ? 'content' : 'error'
    if (!summary) return null
    this.activities = summary.activities ?? []
    if (!summary.mockExamNotice) return null
    this.mockExamNotice = summary.mockExamNotice
    this.appCourseNotice = summary.appCourseNotice
    this.recentMsgNotice = summary.recentMsgNotice ?? this.recentMsgNotice
    return summary
  }

  /** The reply to a question for the latest message alone, which names none when the pupil has deleted them all. */
  takeLatestMessage(reply: Reply): void {
    const summary = reply?.data ? read(reply, data => HomeNoticeModel.fromJson(data)) : null
    this.noticeViewState = summary ? 'content' : 'error'
    if (!summary) return
    this.recentMsgNotice = summary.recentMsgNotice
    this.mockExamNotice = summary.mockExamNotice ?? this.mockExamNotice
  }

  /** A refusal leaves the modules that are there. */
  takeModules(reply: Reply): void {
    this.recommendModules = read(reply, recommendedModules) ?? this.recommendModules
  }

  /** Before the replies are taken over: another class has other tasks, also where its lists are refused. */
  takeClass(clazzId: string | null): void {
    if (clazzId !== this.clazzId) this.homeworkBags = this.mockExams = this.courseTasks = null
    this.clazzId = clazzId
  }

  /** Answers whether the pupil was taken out of their class. */
  takeBags(reply: Reply): boolean {
    const model = read(reply, data => TaskBadModel.fromJson(data))
    this.homeworkBags = takeTasks(reply, this.homeworkBags, model?.bagList)
    return model?.isRemove === '1'
  }

  takeMockExams(reply: Reply): void {
    const model = read(reply, data => ExamOnlineModel.fromJson(data))
    this.mockExams = takeTasks(reply, this.mockExams, model?.itemList)
  }

  takeCourseTasks(reply: Reply): void {
    this.courseTasks = takeTasks(reply, this.courseTasks, read(reply, CourseTaskModel.fromJsonList))
  }

  takeExamRooms(reply: Reply): void {
    const model = read(reply, data => ExamRoomModel.fromJson(data))
    const exams = model && (model.pageContents?.filter(exam => exam !== null) ?? [])
    this.examRooms = takeTasks(reply, this.examRooms, exams)
  }
}
