import { isMap, type JsonMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'

/** What this page calls the ways of practising where the server gives no name. */
const usualNames: Record<number, string> = { 1: '通篇朗读', 2: '逐句跟读', 5: '逐句复述' }

const textOf = (value: unknown) => (value == null ? null : String(value))

/** What the pupil has reached in one way of practising a text. */
export class ListenAndReadTheText_ItemTypeScoreModel {
  showName: string | null = null
  name: string | null = null
  /** Null before it was practised. */
  score: number | null = null
  totalScore: number | null = null

  constructor(readonly type: number) {}

  /** Null without a type. */
  static fromJson(json: unknown): ListenAndReadTheText_ItemTypeScoreModel | null {
    const type = isMap(json) ? JsonUtils.tryGetInt2(json, 'type') : null
    if (type === null || !isMap(json)) return null
    return Object.assign(new this(type), {
      showName: textOf(json.showName),
      name: textOf(json.name),
      score: JsonUtils.tryGetDouble(json, 'score'),
      totalScore: JsonUtils.tryGetDouble(json, 'totalScore'),
    })
  }

  get label(): string {
    return this.name ?? usualNames[this.type] ?? ''
  }

  toJson(): JsonMap {
    const { type, showName, name, score, totalScore } = this
    return { type, showName, name, score, totalScore }
  }
}
