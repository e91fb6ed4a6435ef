import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { type Field, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { readEntries } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { courseCount, coursePrice, courseText, priceTextOf } from './courseFields.ts'

const time: Field<Date> = { read: value => parseDate(String(value)) }

/** A course as the lists show it. */
export class CourseOverviewModel extends jsonRecord({
  id: courseText,
  name: courseText,
  coverUrl: courseText,
  sellPrice: coursePrice,
  originalPrice: coursePrice,
  priceTag: courseText,
  description: courseText,
  endTime: time,
  registerCount: courseCount,
  appCourseType: courseText,
  /** The exercises of its tasks: how many the pupil has finished, and how many there are. */
  finishedItemCount: courseCount,
  itemCount: courseCount,
}) {
  /** Null for what is no course. */
  static fromList(list: unknown): (CourseOverviewModel | null)[] {
    return readEntries(list, json => CourseOverviewModel.fromJson(json))
  }

  get displayPrice(): string {
    return priceTextOf(this.sellPrice)
  }

  get displayOriginalPrice(): string {
    return priceTextOf(this.originalPrice)
  }

  get isTrainingCamp(): boolean {
    return this.appCourseType === 'TRAINING_CAMP'
  }

  get hasPriceTag(): boolean {
    return this.priceTag.trim() !== ''
  }

  /** From 0 to 1. */
  get completionProgress(): number {
    return this.itemCount === 0 ? 0 : Math.min(1, Math.max(0, this.finishedItemCount / this.itemCount))
  }

  /** "2024.3.5结束" */
  get displayEndDate(): string {
    const end = this.endTime
    return end ? `${end.getFullYear()}.${end.getMonth() + 1}.${end.getDate()}结束` : ''
  }
}
