import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { asMap, parseJson } from '@/platform/json.ts'

/** A meaning of a word. */
export class SearchWordTranslateItem {
  constructor(
    /** The code of the part of speech. */
    readonly pos: string,
    readonly translate: string,
  ) {}

  /** The whole meanings in a JSON text; null when it holds none. */
  static fromJsonString(text: string | null): SearchWordTranslateItem[] | null {
    const list = parseJson(text ?? '')
    if (!Array.isArray(list)) return null
    const items = list.flatMap((each: unknown) => {
      const { pos, translate } = asMap(each) ?? {}
      const isWhole = typeof pos === 'string' && typeof translate === 'string' && pos && translate
      return isWhole ? new SearchWordTranslateItem(pos, translate) : []
    })
    return items.length > 0 ? items : null
  }

  /** The abbreviation of the part of speech, such as "n."; null for an unknown code. */
  get posName(): string | null {
    return WordUtils.getPos(this.pos)?.trim() || null
  }
}
