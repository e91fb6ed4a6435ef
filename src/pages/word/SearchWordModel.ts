import { asMap, parseJson } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

/** The parts of speech by their codes. */
const partsOfSpeech =
  'n.|v.|vt.|vi.|adj.|adv.|prep.|pron.|conj.|art.|num.|pl.|modal v.|aux.v.|interj.|det.|abbr.|pt.|pp.|vt. & vi.'.split(
    '|',
  )

export interface Meaning {
  partOfSpeech: string
  text: string
}

export interface Pronunciation {
  label: string
  soundMark: string
  url: string
}

/** An entry of the dictionary. */
export class SearchWordModel {
  private constructor(
    readonly id: string,
    readonly name: string,
    readonly pronunciations: readonly Pronunciation[],
    readonly meanings: readonly Meaning[],
  ) {}

  /** Null without an id and a name. */
  static fromJson(json: unknown): SearchWordModel | null {
    const map = asMap(json)
    if (!map) return null
    const text = (key: string) => VLMap.value(map, key, 'text') ?? ''
    const id = text('id')
    const name = text('name')
    if (!VLString.isNotEmpty(id) || !VLString.isNotEmpty(name)) return null
    const pronunciations = [
      { label: '英', soundMark: text('enSoundMark'), url: text('enPronunciation') },
      { label: '美', soundMark: text('usaSoundMark'), url: text('usaPronunciation') },
    ]
    return new SearchWordModel(
      id,
      name,
      pronunciations.filter(({ url }) => VLString.isNotEmpty(url)),
      readMeanings(text('translate')),
    )
  }
}

function readMeanings(text: string): Meaning[] {
  const list = parseJson(text)
  if (!Array.isArray(list)) return []
  return list.flatMap((each: unknown) => {
    const { pos, translate } = asMap(each) ?? {}
    if (typeof pos !== 'string' || typeof translate !== 'string' || !pos || !translate) return []
    return { partOfSpeech: partsOfSpeech[Number(pos)] ?? '', text: translate }
  })
}
