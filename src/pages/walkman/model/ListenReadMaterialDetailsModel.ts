import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { Sentences } from '@/pages/text/model/Sentences.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  decimal,
  forgiving,
  integer,
  jsonRecord,
  list,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { MaterialInfo } from './MaterialInfo.ts'

/** A listening material with its sound or film, its texts and its practices. */
export class ListenReadMaterialDetailsModel extends jsonRecord(
  forgiving({
    id: text,
    title: text,
    shortName: text,
    /** "VIDEO" for a film; everything else is a sound. */
    mediaType: text,
    mediaUrl: text,
    duration: decimal,
    originalText: text,
    translatedText: text,
    playNum: integer,
    collectNum: decimal,
    likesNum: decimal,
    coverPicture: text,
    sections: list(Sentences),
    materialList: list(MaterialInfo),
  }),
) {
  /** How much of it was played as homework, in whole percent. Not written. */
  playedPercent: number | null = null

  /** Where the answer to one of its sentences is kept, apart for each homework item. */
  sentenceCacheKey(sentence: Sentences, extra: string | null): string {
    const suffix = VLString.isNotEmpty(extra) ? `_${extra}` : ''
    return sentence.cacheKey(`${this.id ?? ''}${suffix}`, TextPracticeType.repeatBySentence)
  }
}
