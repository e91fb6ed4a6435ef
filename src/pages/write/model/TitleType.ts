import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { decimal, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OptionList } from './OptionList.ts'
import { OptionsTypeModel } from './OptionsTypeModel.ts'
import { anything, onlyTexts, pictures } from './paperFields.ts'
import { WordSelect } from './WordSelect.ts'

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

  /** The words of the right sentence, without its number and its last punctuation mark. */
  get splitWordOfAnswer(): readonly WordSelect[] {
    if (this.words) return this.words
    const words = (this.text ?? '').split(/\s+/).filter(word => word !== '')
    if (VLString.isNumber(words[0])) words.shift()
    const last = words.pop()?.replace(/\p{P}$/u, '')
    if (last) words.push(last)
    this.words = words.map(word => new WordSelect(word))
    return this.words
  }
}
