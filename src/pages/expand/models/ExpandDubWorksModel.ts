import { H5URL } from '@/common/config/H5URL.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { Repository } from '@/common/tools/Repository.ts'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { identified } from '@/plugins/base_kit/base/utils/identified.ts'
import {
  bool,
  forgiving,
  jsonRecord,
  lenientDecimal,
  text,
  texts,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { VLPickItem } from '@/plugins/base_kit/base/utils/VLPickItem.ts'

/** It has no key while it is null. */
const flag = { ...bool, write: (value: boolean) => value }

const WorksRecord = jsonRecord(
  forgiving({
    id: { ...lenientText, readFrom: ['id', 'worksId'] },
    studentId: lenientText,
    studentName: lenientText,
    headPhotoUrl: text,
    materialId: lenientText,
    score: lenientDecimal,
    totalScore: lenientDecimal,
    /** The document of the dub, as text or at an address. */
    info: text,
    infoUrl: text,
    infoVersion: text,
    /** 1: other pupils see it. 0: only its maker does. */
    publish: lenientInteger,
    publishAt: text,
    totalLikes: lenientInteger,
    createdAt: text,
    updateAt: text,
    /** The photos of those who like it. */
    likesUserList: texts,
    materialName: lenientText,
    coverUrl: text,
    videoDuration: lenientDecimal,
    sentenceCount: lenientInteger,
    collectFlag: flag,
    likesFlag: flag,
  }),
  { createdAt: 'createAt' },
  VLPickItem,
)

/** A dub that a pupil has finished and saved. */
export class ExpandDubWorksModel extends identified(WorksRecord) {
  /** "2024/03/05 07:08" */
  get createAt(): string | null {
    return DateUtil.transformDateString(this.createdAt)
  }

  /** The document of the dub; null when there is none, or none that can be read. */
  loadAnswerData(): Promise<JsonMap | null> {
    return AppAnswerTools.documentOf(this, this.studentId)
  }

  shareURL(userId?: string | null): string {
    const { id, materialId, studentId } = this
    const maker = VLString.isNotEmpty(studentId) ? `&studentId=${studentId}` : ''
    const pupil = VLString.isNotEmpty(userId) ? `&userId=${userId}` : ''
    const work = `worksId=${id}&materialId=${materialId ?? ''}`
    return `${H5URL.currentBaseURL}/student/works?${work}${maker}${pupil}`
  }

  /** Puts it among the pupil's favourites, or takes it away. Answers whether that is done. */
  async collect(studentId: string, operateFlag: boolean): Promise<boolean> {
    const isDone = await Repository.collect(studentId, this.id, 'DUB_WORKS', operateFlag)
    if (isDone) this.collectFlag = operateFlag
    return isDone
  }
}
