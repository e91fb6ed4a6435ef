import { StringUtils } from '@/common/utils/StringUtils.ts'
import type { VLLineReviewItem } from '@/common/widgets/question/VLLineReviewItem.ts'
import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { isMap, type JsonMap } from '@/platform/json.ts'
import { VLMetaDataDouble, VLMetaDataTreble } from '@/plugins/base_kit/base/extension/VLMetaData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { decimal, type Field, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import type { BlankInfo } from '@/plugins/base_ui/widgets/textspan/BlankInfo.tsx'
import { VLLinkItem } from '@/publicModel/VLLinkItem.ts'
import { addBlanksOfText } from './blanksOf.ts'
import { packedPictures, someTexts } from './paperFields.ts'
import { percentOf, sumOf } from './sumOf.ts'
import { WrittenLibModel } from './WrittenLibModel.ts'

const libs = list(WrittenLibModel)

const libsOfQuestion: Field<WrittenLibModel[]> = {
  ...libs,
  read(value, key, question) {
    const read = libs.read(value, key) ?? []
    for (const lib of read) lib.type = typeof question?.type === 'string' ? question.type : null
    return read
  },
}

/** A question of a paper: a page of the practice. */
export class WriteModel extends jsonRecord({
  id: text,
  name: text,
  /** The value of a `WrittenTypesEnum`. */
  type: text,
  totalScore: text,
  writeLibType: text,
  seq: decimal,
  /** The pictures of `content`. */
  fileList: packedPictures,
  translate: text,
  audioUrl: text,
  writtenLibList: libsOfQuestion,
  state: decimal,
  status: decimal,
  createAt: text,
  updateAt: text,
  creator: text,
  updator: text,
  theme: text,
  resume: text,
  source: text,
  /** The text that its libs share, marked up. */
  content: text,
  description: text,
  listenMaterial: text,
  analysis: text,
  testPointList: someTexts,
  questionsTypeName: text,
}) {
  private hasBlanks = false
  private finished: boolean | null = null

  get writtenType(): WrittenTypesEnum | null {
    return WrittenTypesEnum.fromValue(this.type)
  }

  get libs(): readonly WrittenLibModel[] {
    return this.writtenLibList ?? []
  }

  /** With the blanks in the text of the question, which the libs do not know by themselves. */
  private get libsWithBlanks(): readonly WrittenLibModel[] {
    if (!this.hasBlanks) addBlanksOfText(this.content, this.writtenType, this.libs)
    this.hasBlanks = true
    return this.libs
  }

  get blankInfoListOfAllLib(): BlankInfo[] {
    return this.libsWithBlanks.flatMap(lib => lib.blankInfoList)
  }

  getIndexAndLibBy(libId: string | null): VLMetaDataDouble<number, WrittenLibModel> | null {
    const index = VLString.isNotEmpty(libId) ? this.libs.findIndex(({ id }) => id === libId) : -1
    const lib = this.libs[index]
    return lib ? new VLMetaDataDouble(index, lib) : null
  }

  get finishedLibCount(): number {
    return this.libs.filter(lib => lib.isFinished).length
  }

  /** As it was when last asked with `reload`, so that a half-typed answer changes nothing on the screen. */
  isFinished({ reload = false }: { reload?: boolean } = {}): boolean {
    if (this.finished === null || reload) this.finished = this.finishedLibCount >= this.libs.length
    return this.finished
  }

  get answerScore(): number {
    return sumOf(this.libs, lib => lib.answerScore)
  }

  /** How many libs are right. */
  get accuracy(): number {
    return this.libs.filter(lib => lib.isRight).length
  }

  get accuracyRate(): number {
    return percentOf(this.accuracy, this.libs.length)
  }

  setAnswerBy({ libList }: JsonMap): void {
    if (!Array.isArray(libList)) return
    restoreById(this.libsWithBlanks, libList)
  }

  get answerJson(): JsonMap {
    // Or the document would tell which pages the pupil has seen.
    const { id, totalScore, libsWithBlanks } = this
    return {
      id,
      score: this.answerScore,
      totalScore,
      accuracy: this.accuracyRate,
      libList: libsWithBlanks.map(lib => lib.answerJson),
    }
  }

  /** The two columns of a matching question, and the pupil's lines between them. */
  dataOfReviewLink(isReview: boolean): VLMetaDataTreble<VLLinkItem[], VLLinkItem[], VLLineReviewItem[]> {
    const left = this.libs.map(({ id, titleType }) => {
      const picture = titleType?.textFileUrlList?.[0]?.fileUrl ?? null
      return new VLLinkItem(id, StringUtils.getBehind(titleType?.text ?? null), picture)
    })
    const options = this.libs[0]?.titleType?.optionsTypeList ?? []
    const right = options.map(
      option => new VLLinkItem(option.id, StringUtils.getBehind(option.text), option.fileUrl),
    )
    const lines = this.libs.flatMap((lib, index) => {
      const chosen = lib.titleType?.selectedOptions[0]
      if (!chosen) return []
      const line = { leftId: lib.id ?? '', rightId: chosen.id ?? '' }
      if (!isReview) return { ...line, isRight: null, label: null }
      const isRight = lib.titleType?.correctOptions[0]?.id === chosen.id
      return { ...line, isRight, label: String(index + 1) }
    })
    return new VLMetaDataTreble(left, right, lines)
  }
}

interface Restorable {
  id: string | null
  setAnswerBy(answer: JsonMap): void
}

/** Gives each stored answer to the part of the paper that has its id. */
export function restoreById(parts: readonly Restorable[] | null, answers: unknown): void {
  if (!Array.isArray(answers)) return
  for (const answer of answers) {
    if (!isMap(answer) || typeof answer.id !== 'string') continue
    parts?.find(({ id }) => id === answer.id)?.setAnswerBy(answer)
  }
}
