import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { anything, decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OptionList } from './OptionList.ts'
import { OptionsTypeModel } from './OptionsTypeModel.ts'
import { onlyTexts, pictures } from './paperFields.ts'
import { WordSelect } from './WordSelect.ts'

/** The words of a sentence, without its number and its last punctuation mark. */
function wordsOf(sentence: string): string[] {
  const words = sentence.split(/\s+/).filter(word => word !== '')
  if (VLString.isNumber(words[0])) words.shift()
  const last = words.pop()?.replace(/\p{P}$/u, '')
  return last ? [...words, last] : words
}

const letters = (words: readonly string[]) =>
  words.map(word => word.toLowerCase().replace(/\p{P}/gu, '')).filter(word => word !== '')

/** Capitals and punctuation marks stay with their words, wherever these are put. */
const isSameOrder = (one: readonly string[], other: readonly string[]) =>
  letters(one).join(' ') === letters(other).join(' ')

const hasSameWords = (one: readonly string[], other: readonly string[]) =>
  isSameOrder(letters(one).sort(), letters(other).sort())

/** What a lib asks, its right answers, and the words of the pupil's sentence. */
export class TitleType extends jsonRecord({
  id: text,
  /** Marked up; of a sentence to be put together, the sentence. */
  text,
  fileUrl: anything,
  optionsTypeList: list(OptionsTypeModel),
  optionList: list(OptionList),
  /** What may be typed. */
  answers: onlyTexts,
  answer: text,
  score: decimal,
  seq: decimal,
  /** Keywords that earn a part of the marks. */
  keys: onlyTexts,
  translate: text,
  listenMaterial: text,
  passage: text,
  source: text,
  testPoints: onlyTexts,
  /** A picture under the text. */
  textFileUrl: text,
  textFileUrlList: pictures,
}) {
  /** In the order in which the pupil has placed them. */
  answerWordList: WordSelect[] = []
  private words: WordSelect[] | null = null

  get selectedOptions(): OptionsTypeModel[] {
    return (this.optionsTypeList ?? []).filter(option => option.isChoice)
  }

  get correctOptions(): OptionsTypeModel[] {
    return (this.optionsTypeList ?? []).filter(option => option.answer)
  }

  /** The words of the right sentence. */
  get splitWordOfAnswer(): readonly WordSelect[] {
    this.words ??= wordsOf(this.text ?? '').map(word => new WordSelect(word))
    return this.words
  }

  /**
   * The words in the right order: where several orders are right, in that of the pupil, if it is one of them. Answers
   * with other words than the sentence are no order of it.
   */
  get expectedWords(): readonly string[] {
    const own = this.splitWordOfAnswer.map(({ word }) => word)
    const placed = this.answerWordList.map(({ word }) => word)
    if (placed.length !== own.length || isSameOrder(placed, own) || !hasSameWords(placed, own)) return own
    return this.answers.some(answer => isSameOrder(wordsOf(answer), placed)) ? placed : own
  }
}
