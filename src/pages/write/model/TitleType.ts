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

  /** The words in the right order: where several orders are right, in that of the pupil, if it is one of them. */
  get expectedWords(): readonly string[] {
    const own = this.splitWordOfAnswer.map(({ word }) => word)
    const placed = this.answerWordList.map(({ word }) => word).join(' ')
    return this.answers.map(wordsOf).find(words => words.join(' ') === placed) ?? own
  }
}
