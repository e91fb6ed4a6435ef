import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { WordItem } from '@/common/tools/WordItem.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'

/** American (0) or British (1). */
export type Accent = 0 | 1

type NamedWord = Pick<WordDetailsModel, 'id' | 'name'>

/** A sound that belongs to a word. The host may have a copy of it. */
export function soundOfWord(
  { id, name }: NamedWord,
  path: string | null,
  { md5Value = null, itemKey = id }: { md5Value?: string | null; itemKey?: string | null } = {},
): VLAudioItem {
  return new VLAudioItem(path, {
    itemKey,
    wordItem: new WordItem({ path: path ?? '', md5Value, wordId: id, wordName: name }),
  })
}

/** How the word is spoken in one of the two countries; the other one does not stand in for a missing sound. */
export function pronunciationOf(word: WordDetailsModel, accent: Accent): VLAudioItem {
  return accent === 1
    ? soundOfWord(word, word.enPronunciation, { md5Value: word.enPronunciationMd5 ?? '' })
    : soundOfWord(word, word.usaPronunciation, { md5Value: word.usaPronunciationMd5 ?? '' })
}
