import { encodeComponent, H5URL } from '@/common/config/H5URL.ts'
import { settings } from '@/common/config/settings.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { identified } from '@/plugins/base_kit/base/utils/identified.ts'
import {
  bool,
  forgiving,
  integer,
  jsonRecord,
  lenientDecimal,
  text,
  texts,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import type { EventsTaskModel } from './EventsTaskModel.ts'

const WorksRecord = jsonRecord(
  forgiving({
    id: lenientText,
    /** Whose entry it is. */
    userId: lenientText,
    userName: text,
    clazzName: text,
    schoolId: lenientText,
    schoolName: text,
    /** Up to 100. */
    score: lenientDecimal,
    headPhotoUr: text,
    headPhotoUrl: text,
    worksActivityId: lenientText,
    worksActivityMsg: text,
    worksSourceType: text,
    materialId: lenientText,
    activityMaterialType: text,
    materialMsg: text,
    /** The document of the entry, as text or at an address. */
    info: text,
    infoUrl: text,
    mediaAuditionStatus: integer,
    infoVersion: text,
    duration: integer,
    publish: integer,
    publishAt: text,
    shelvesStatus: integer,
    totalLikes: integer,
    totalPlayNum: integer,
    totalVoteNum: integer,
    schoolRanking: integer,
    likesFlag: bool,
    /** The photos of those who like it. */
    likesUserList: texts,
    coverUrl: text,
    materialName: text,
    rank: integer,
  }),
  {},
  VLWidgetNetCancelToken(Object),
)

const tell = (text: string) => void FlutterVLBaseMCPlugin.shared.toast(text)

/** What a pupil has entered for an event. */
export class EventsWorksModel extends identified(WorksRecord) {
  private _isLiking = false

  /** Answers whether the server has taken it, which the entry then shows. Of two taps at once the second is none. */
  async likeOrNot(task: EventsTaskModel, likesFlag: boolean, user: UserData | null): Promise<boolean> {
    if (task.getActivityStatus() === 'end') {
      tell('活动已结束')
      return false
    }
    if (this._isLiking) return false
    this._isLiking = true
    const data = {
      materialId: this.id,
      studentId: user?.id,
      headPhotoUrl: VLString.isNotEmpty(user?.head) ? user.head : settings.defaultHeadPhoto,
      likesFlag,
      likesMaterialType: 'ACTIVITY_WORKS',
    }
    const path = '/apiv2/student/userLikes/operateUserLikes'
    const request = this.postTask(new VLDioRequestTask({ path, data }), { returnSuccessOnly: true })
    const reply = await request.catch(error => {
      if (!isKnownFailure(error)) tell('网络开了小差~')
      return null
    })
    this._isLiking = false
    if (!reply) return false
    this.likesFlag = likesFlag
    this.totalLikes = Math.max(0, (this.totalLikes ?? 0) + (likesFlag ? 1 : -1))
    return true
  }

  /** The document of the entry; null when there is none, or none that can be read. */
  loadAnswerData(): Promise<JsonMap | null> {
    return AppAnswerTools.documentOf(this, this.userId)
  }

  /** For others, and so without the pupil's session. */
  shareURL(task: EventsTaskModel, materialId: string, userId?: string | null): string {
    const pairs = [
      `activityWorksId=${this.id}`,
      `worksActivityId=${task.id}`,
      `shareType=${task.isReading ? 'READING' : 'VIDEO'}`,
      `materialId=${materialId}`,
      `studentId=${this.userId}`,
    ]
    if (VLString.isNotEmpty(userId)) pairs.push(`userId=${userId}`)
    for (const [name, value] of Object.entries(VLAppContext.shared.requestPublicHeaders ?? {})) {
      if (name.toLowerCase() !== 'authtoken') pairs.push(`${name}=${encodeComponent(String(value))}`)
    }
    const link = `${H5URL.currentBaseURL}/student/reading?${pairs.join('&')}`
    VLLog.w('shareURL', `活动分享链接: ${link}`)
    return link
  }
}
