import { CacheExtension } from '@/common/base/CacheExtension.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { decimal, type Field, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { percentOf, sumOf } from './sumOf.ts'
import { restoreById } from './WriteModel.ts'
import type { WrittenLibModel } from './WrittenLibModel.ts'
import { WrittenTitleBaseList } from './WrittenTitleBaseList.ts'

const titles = list(WrittenTitleBaseList)

const libsOf = (sections: readonly WrittenTitleBaseList[]): WrittenLibModel[] =>
  sections.flatMap(title => title.questions.flatMap(question => question.libs))

/** Numbers the libs through the whole paper. */
const numberedTitles: Field<WrittenTitleBaseList[]> = {
  ...titles,
  read(value, key) {
    const read = titles.read(value, key) ?? []
    libsOf(read).forEach((lib, index) => {
      lib.index = index + 1
    })
    return read
  },
}

/**
 * A paper of written questions: sections with questions, and in each question the libs that are answered. The tree
 * also holds the pupil's answers, so whoever lets it be answered takes a copy.
 */
export class WriteDetailModel extends jsonRecord(
  {
    id: text,
    name: text,
    shortName: text,
    provinceId: decimal,
    cityId: decimal,
    gradeTypeId: decimal,
    gradeTypeName: text,
    version: decimal,
    seq: decimal,
    resource: text,
    groupType: decimal,
    writtenTitleBaseList: numberedTitles,
    gradeId: decimal,
  },
  {},
  CacheExtension(Object),
) {
  /** Seconds that the pupil has spent. */
  totalTime = 0
  /** Both as of the last `refreshFinishedAndTotalLibsCount`. */
  finishedLibsCount = 0
  totalLibsCount = 0

  get titles(): readonly WrittenTitleBaseList[] {
    return this.writtenTitleBaseList ?? []
  }

  get libs(): WrittenLibModel[] {
    return libsOf(this.titles)
  }

  /** The paper without any answers. */
  copyWith(): WriteDetailModel {
    return WriteDetailModel.fromJson(this.toJson())
  }

  /** Under which the phone keeps the answers of the pupil who is logged in. */
  cacheKey(itemId: string | null = null): string {
    const key = `write_group_${this.id}_${this.userId}`
    return VLString.isNotEmpty(itemId) ? `${key}_${itemId}` : key
  }

  refreshFinishedAndTotalLibsCount(): void {
    this.finishedLibsCount = sumOf(this.titles, title => title.finishedLibCount)
    this.totalLibsCount = sumOf(this.titles, title => title.totalLibCount)
  }

  get accuracyRate(): number {
    const accuracy = sumOf(this.titles, title => title.accuracy)
    return percentOf(accuracy, this.totalLibsCount)
  }

  /** Answers that are there already stay, so this is for a fresh copy. */
  setAnswerBy(document: JsonMap | null): void {
    restoreById(this.titles, document?.titleList)
  }

  /** What is kept on the phone and handed in. */
  get answerJson(): JsonMap {
    return {
      score: sumOf(this.titles, title => title.answerScore),
      totalScore: sumOf(this.titles, title => title.totalScore ?? 0),
      accuracy: this.accuracyRate,
      titleList: this.titles.map(title => title.answerJson),
      totalTime: this.totalTime,
    }
  }
}
