import { OralEvaluatedQuestionItemBaseV2 } from '@/common/evaluate/OralEvaluatedQuestionItemBaseV2.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { createWordTask } from '../utils/createWordTask.ts'
import { SearchWordPronunciation } from './SearchWordPronunciation.ts'

/** Missing, it makes the whole entry unreadable. */
const required = { ...text, initial: () => '', absent: (key: string) => text.read(null, key) }

/** In seconds. */
const evaluateTime = 10

/** An entry of the dictionary, for a word that the pupil has met in a text. */
export class SearchWordModel extends jsonRecord(
  {
    id: required,
    name: required,
    ...forgiving({
      pictureUrl: text,
      usaSoundMark: text,
      usaPronunciation: text,
      usaAudioDuration: decimal,
      enSoundMark: text,
      enPronunciation: text,
      enAudioDuration: decimal,
      /** A JSON text: see `SearchWordTranslateItem`. */
      translate: text,
      thirdSingular: text,
      plural: text,
      comparative: text,
      superlative: text,
      pastSence: text,
      pastParticiple: text,
      presentParticiple: text,
      synonym: text,
      derivative: text,
      antonyms: text,
      paraphrase: text,
    }),
  },
  {},
  OralEvaluatedQuestionItemBaseV2,
) {
  /** The American one first; null when neither is known. */
  get wordPronunciations(): SearchWordPronunciation[] | null {
    const all = [
      new SearchWordPronunciation('USA', this.usaSoundMark, this.usaPronunciation),
      new SearchWordPronunciation('UK', this.enSoundMark, this.enPronunciation),
    ]
    const known = all.filter(
      ({ soundMark, pronunciation }) =>
        StringUtils.isNotEmpty(soundMark) || StringUtils.isNotEmpty(pronunciation),
    )
    return known.length > 0 ? known : null
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    return createWordTask(this, evaluateTime)
  }
}
