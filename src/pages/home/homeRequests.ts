import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'

const task = (path: string, data: JsonMap, showLoading = false) =>
  new VLDioRequestTask({ path, data, showLoading })

const summaryPath = '/apiv2/student/home/homePage'

const ownerOf = ({ id, clazzId, schoolId }: UserData) => ({
  studentId: id,
  clazzId: clazzId ?? '',
  schoolId: schoolId ?? '',
})

/** The channel of the recommended modules. */
export const recommendations = 'channel-YBKW_V3'

/** The modules of some channels. */
export const modulesRequest = (pupil: UserData, channelKeys: string[], showLoading = false) =>
  task(
    '/apiv2/student/module/getModuleListByChannel',
    { ...UserData.paramKeys(pupil), schoolId: pupil.schoolId ?? '', channelKeys },
    showLoading,
  )

/** Those of one channel in the server's reply. */
export const modulesOfChannel = (channels: unknown, key: string): ExamModuleModel[] =>
  readList(channels, asMap)
    .filter(({ channelKey }) => channelKey === key)
    .flatMap(({ moduleList }) => readList(moduleList, each => ExamModuleModel.fromJson(each)))

/** The requests for what the home tab and the lists of tasks show. */
export const homeRequests = {
  summary: (pupil: UserData) => task(summaryPath, ownerOf(pupil)),
  /** The summary with the latest message alone. */
  latestMessage: (pupil: UserData) =>
    task(summaryPath, { ...ownerOf(pupil), itemKey: 'RECENT_MSG_NOTICE' }, true),
  modules: (pupil: UserData) => modulesRequest(pupil, [recommendations]),
  bags: ({ id: userId, clazzId }: UserData) =>
    task('/homework/findBagListV2ForHomePage', { userId, clazzId, homeworkStatus: '1' }),
  exams: ({ id: userId }: UserData) => task('/homeworkExam/findMockExamListForHomePage', { userId }),
  courseTasks: ({ id: userId }: UserData) =>
    task('/apiv2/student/appCourse/listCourseTasksForHomePage', { userId }),
  examRooms: ({ id: studentId }: UserData) =>
    task('/apiv2/student/exam/findExamListV2', { studentId, pageSize: 2, pageIndex: 1 }),
}
