import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { asMap, isMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { asText, decimal, jsonRecord, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { BlankFillResult } from '@/plugins/base_ui/widgets/textspan/BlankFillResult.ts'
import type { BlankInfo } from '@/plugins/base_ui/widgets/textspan/BlankInfo.tsx'
import { blanksOfLib } from './blanksOf.ts'
import { TitleType } from './TitleType.ts'
import { WordSelect } from './WordSelect.ts'

/** Stands between the texts of several blanks. One that is typed there is written in its wide form. */
const separator = '#'
const wideSeparator = '＃'

const { correct, incorrect, notFilled } = BlankFillResult

/** What is answered, checked and scored as one: a question has one or more of them. */
export class WrittenLibModel extends jsonRecord({
  id: text,
  state: decimal,
  contentModel: text,
  totalScore: decimal,
  seq: decimal,
  titleType: record(TitleType),
  /** That of the question. */
  type: asText,
}) {
  /** Its number in the whole paper, from 1 on. */
  index = 0
  /** The content of the option that was chosen for a picture. */
  pictureAnswer: string | null = null
  /** The answer to a question after a reading. */
  fillText: string | null = null
  /** Null until it has been checked. */
  answerResult: BlankFillResult | null = null
  private blanks: BlankInfo[] | null = null

  get writtenType(): WrittenTypesEnum | null {
    return WrittenTypesEnum.fromValue(this.type)
  }

  /** Those in the text of the question come with `WriteModel.blankInfoListOfAllLib`. */
  get blankInfoList(): BlankInfo[] {
    this.blanks ??= blanksOfLib(this)
    return this.blanks
  }

  /** A sentence only once all its words are placed. */
  get isFinished(): boolean {
    const { splitWordOfAnswer = [], answerWordList = [] } = this.titleType ?? {}
    const isSentence = this.writtenType === WrittenTypesEnum.makeSentence
    if (isSentence && answerWordList.length < splitWordOfAnswer.length) return false
    const isFilled = this.blankInfoList.every(blank => VLString.isNotEmpty(blank.text))
    return isFilled && this.answerResult !== null && !notFilled.equals(this.answerResult)
  }

  /** The pupil has begun to answer, though it may be neither complete nor checked. */
  get isTouched(): boolean {
    const { titleType, fillText, blankInfoList } = this
    return (
      blankInfoList.some(blank => VLString.isNotEmpty(blank.text)) ||
      VLString.isNotEmpty(fillText) ||
      (titleType !== null && (titleType.selectedOptions.length > 0 || titleType.answerWordList.length > 0))
    )
  }

  setAnswerResultOnChoice(): BlankFillResult {
    const chosen = this.titleType?.selectedOptions ?? []
    const right = this.titleType?.correctOptions ?? []
    if (chosen.length === 0) return this.keep(notFilled)
    if (chosen.some(option => !option.answer)) return this.keep(incorrect)
    return this.keep(chosen.length < right.length ? BlankFillResult.correctPart(0) : correct)
  }

  /** Null when there is no blank. */
  setAnswerResultOnMultiFill(): BlankFillResult | null {
    const { answers = [], keys = [] } = this.titleType ?? {}
    const [first, ...others] = this.blankInfoList
    if (!first) return null
    return this.keep(
      others.length === 0
        ? first.getFillResult(answers, keys)
        : BlankFillResult.computedFillsResult(answers, this.blankInfoList, keys),
    )
  }

  setAnswerResultOnMakeSentence(): BlankFillResult {
    const { expectedWords: expected = [], answerWordList: placed = [] } = this.titleType ?? {}
    if (expected.length === 0 || placed.length === 0) return this.keep(notFilled)
    placed.forEach((word, index) => {
      word.answer = word.word === expected[index]
    })
    const isRight = placed.length === expected.length && placed.every(word => word.answer)
    return this.keep(isRight ? correct : incorrect)
  }

  setAnswerResultOnFreeText(): BlankFillResult {
    const { answers = [], keys = [] } = this.titleType ?? {}
    return this.keep(BlankFillResult.computedFillResult(answers, this.fillText, keys))
  }

  private keep(result: BlankFillResult): BlankFillResult {
    this.answerResult = result
    return result
  }

  private get rate(): number {
    return this.answerResult?.correctPartScoreRate ?? 0
  }

  /** With one decimal. */
  get answerScore(): number {
    return Math.round(this.rate * Math.max(this.totalScore ?? 0, 0) * 10) / 10 || 0
  }

  get isRight(): boolean {
    return this.rate >= 1
  }

  get accuracyRate(): number {
    return this.isRight ? 100 : 0
  }

  /** Takes over what `answerJson` has written, and checks it. */
  setAnswerBy(answer: JsonMap): void {
    const { selectOptionList, fillText, answerList } = answer
    if (Array.isArray(selectOptionList)) this.restoreOptions(selectOptionList)
    if (this.blankInfoList.length > 0 && typeof fillText === 'string') {
      this.restoreBlanks(fillText)
      if (!Array.isArray(selectOptionList)) this.setAnswerResultOnMultiFill()
    }
    if (Array.isArray(answerList)) this.restoreWords(answerList)
    if (this.writtenType === WrittenTypesEnum.readAnswer) {
      this.fillText = filledText(fillText)
      this.setAnswerResultOnFreeText()
    }
  }

  private restoreOptions(answers: readonly unknown[]) {
    for (const answer of answers) {
      const id = asMap(answer)?.id
      if (typeof id !== 'string') continue
      const option = this.titleType?.optionsTypeList?.find(each => each.id === id)
      if (option) option.isChoice = true
      const [blank] = this.blankInfoList
      if (blank) blank.text = option?.letter ?? null
      if (this.writtenType === WrittenTypesEnum.pictureChoice) this.pictureAnswer = option?.getText ?? null
    }
    this.setAnswerResultOnChoice()
  }

  private restoreBlanks(answer: string) {
    const blanks = this.blankInfoList
    const parts = answer.split(separator).map(part => part.replaceAll(wideSeparator, separator))
    const texts = blanks.length === 1 ? [answer] : parts
    blanks.forEach((blank, index) => {
      blank.text = texts[index] ?? null
    })
  }

  private restoreWords(answers: readonly unknown[]) {
    const words = answers.filter(isMap).flatMap(({ fillText }) => filledText(fillText) ?? [])
    if (this.titleType) this.titleType.answerWordList = words.map(word => new WordSelect(word))
    this.setAnswerResultOnMakeSentence()
  }

  get answerJson(): JsonMap {
    const { id, totalScore, titleType, blankInfoList, fillText } = this
    const { selectedOptions = [], answers = [], answerWordList = [] } = titleType ?? {}
    const texts = blankInfoList.map(blank => blank.text ?? '')
    const answer: JsonMap = {
      id,
      score: this.answerScore,
      totalScore,
      accuracy: this.accuracyRate,
      isTrue: this.isRight,
    }
    if (selectedOptions.length > 0) {
      answer.selectOptionList = selectedOptions.map(option => ({
        id: option.id,
        answer: option.optionAndContent.first,
        ...(VLString.isNotEmpty(option.fileUrl) && { fileUrl: option.fileUrl }),
        isTrue: option.answer === true,
      }))
    }
    if (texts.length === 1) answer.fillText = texts[0]
    else if (texts.length > 1) {
      answer.fillText = texts.map(each => each.replaceAll(separator, wideSeparator)).join(separator)
    }
    if (answers.length > 0) answer.refAnswer = VLString.vlMerge(answers, '/')
    if (answerWordList.length > 0) {
      answer.answerList = answerWordList.map(({ word, answer: isTrue }) => ({ fillText: word, isTrue }))
    }
    if (this.writtenType === WrittenTypesEnum.readAnswer) answer.fillText = fillText
    return answer
  }
}
