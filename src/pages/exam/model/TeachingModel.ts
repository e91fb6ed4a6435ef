import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import type { JsonMap } from '@/platform/json.ts'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { bool, decimal, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** A teaching aid: a book of papers that the pupil can put on the tab for exams. */
export class TeachingModel extends jsonRecord({
  id: text,
  name: text,
  cityId: integer,
  provinceId: integer,
  gradeId: integer,
  seq: integer,
  type: decimal,
  category: decimal,
  detailPhoto: text,
  mainPhoto: text,
  pcDetailPhoto: text,
  pcMainPhoto: text,
  remark: text,
  publish: bool,
  expireStatus: bool,
  expireAt: text,
}) {
  /** The classification of the modules for teaching aids. */
  static readonly moduleClassify = 2
  /** Whether the pupil has put it on the tab. */
  isAdded = false

  /** "有效期：2027/01/31"; null when it is not known until when. */
  get validity(): string | null {
    const date = parseDate(this.expireAt ?? '')
    return date && `有效期：${DateUtil.formatDate(date, 'yyyy/MM/dd')}`
  }

  override toJson(): JsonMap {
    return { ...super.toJson(), moduleClassify: TeachingModel.moduleClassify }
  }
}
