import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import type { WordDetailsModel } from './WordDetailsModel.ts'

/** A row of a list of words: the pupil's strange words, or those of a unit. */
export class PageContents extends jsonRecord({
  wordId: { ...text, readFrom: ['wordId', 'id'] },
  userId: text,
  name: text,
  updateAt: text,
  createAt: text,
  enPronunciation: text,
  enSoundMark: { ...text, readFrom: ['enSoundmark'] },
  translate: text,
  paraphrase: text,
  /** Its place in the list. */
  num: integer,
  /** 11 for a word, 12 for a phrase. */
  materialType: integer,
  standardParaphrase: text,
  textBookParaphrase: text,
}) {
  /** Uncovered by a tap. */
  showMeaning = false

  get id(): string | null {
    return this.wordId
  }

  static fromWord(word: WordDetailsModel): PageContents {
    const { id, name, enPronunciation, enSoundMark, translate, paraphrase } = word
    const { materialType, standardParaphrase, textBookParaphrase } = word
    return Object.assign(new PageContents(), {
      wordId: id,
      name,
      enPronunciation,
      enSoundMark,
      translate,
      paraphrase,
      materialType,
      standardParaphrase,
      textBookParaphrase,
    })
  }
}
