import { asMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { SchoolNotice } from './SchoolNotice.ts'
import { StudyVoucherModel } from './StudyVoucherModel.ts'

export interface LastCard {
  /** Null for a pupil who has none. */
  card: StudyVoucherModel | null
  showSchoolNotice: boolean | null
  schoolNotice: SchoolNotice | null
}

/** One for all questions, so that the newest answer counts. */
const requester = new (VLWidgetNetCancelToken(class {}))()

/** What the server knows of the pupil's latest study card; null when it gave no answer. */
export async function fetchLastCard(userId: string, schoolId: string | null): Promise<LastCard | null> {
  const task = new VLDioRequestTask({
    path: '/apiv2/student/home/getNoticeContent',
    data: { userId, schoolId },
    showLoading: false,
  })
  try {
    const { data } = await requester.postTaskResponse(task)
    const reply = ResponseData.fromJson(data ?? {})
    if (!reply.isSuccess) return null
    const map = asMap(reply.data) ?? {}
    return {
      card: StudyVoucherModel.fromJson(map),
      showSchoolNotice: JsonUtils.tryGetBool(map, 'showSchoolNotice'),
      schoolNotice: SchoolNotice.fromJson(map.schoolNotice),
    }
  } catch {
    return null
  }
}
