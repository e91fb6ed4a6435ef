import { H5URL } from '@/common/config/H5URL.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportChannel } from '@/pages/public/ReportChannel.ts'
import { WebViewPage } from '@/pages/public/WebViewPage.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { ExamRoomScoreModel } from './ExamRoomScoreModel.ts'
import type { SatExam } from './ExamRoomScorePage.tsx'

/** The older report gets its values as they are, which these would cut short or change. */
const withoutMarks = (name: string) => name.replace(/[%&#+]/g, encodeURIComponent)

/** Shows the report of a whole exam, or of one of its question groups. */
export function openExamRoomReport(
  context: BuildContext,
  { examineeId, batchNum, groupId, testName }: SatExam,
  group: ExamRoomScoreModel | null = null,
): void {
  const user = UserData.loggedUserData
  const headers = VLAppContext.shared.requestPublicHeaders ?? {}
  if (
    !VLString.isNotEmpty(user?.id) ||
    !VLString.isNotEmpty(user.sessionId) ||
    !Object.keys(headers).length
  ) {
    void FlutterVLBaseMCPlugin.shared.toast('数据异常')
    return
  }
  const title = group ? (group.questionsTypeName ?? '') : testName
  const questionsId = group?.questionsId ?? ''
  const clazzId = user.clazzId ?? ''
  const record = { examineeId, batchNum }
  const oldUrl = H5URL.getURL(
    group ? H5URL.examRoomQuestionURL : H5URL.examRoomReportURL,
    {
      ...record,
      userId: user.id,
      groupType: '5',
      questionMakingMode: '30',
      clazzId,
      groupId,
      flutter: '1',
      ...(group && { questionId: questionsId }),
      shortName: withoutMarks(title),
    },
    { encode: false },
  )
  const url = H5URL.getURL(group ? H5URL.examRoomQuestionURLV2 : H5URL.examRoomReportURLV2, {
    ...record,
    questionMakingMode: '40',
    classId: clazzId,
    groupId,
    flutter: '1',
    ...(group && { questionsId }),
    title,
  })
  const page = new WebViewPage(ModuleKey.hearOfExam, url, { oldUrl, showShare: true, title })
  void page.addJSChannel(new ReportChannel(ModuleKey.hearOfExam)).beingPush(context)
}
