import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { asMap, type JsonMap, parseJson } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { UserData } from '@/publicModel/UserData.ts'

interface SubmittedAnswerFields {
  id?: string | null
  infoUrl?: string
  info?: string | null
  score?: number | null
  totalScore?: number | null
  answerData?: JsonMap | null
}

const textOf = (value: unknown) => {
  const text = String(value ?? '')
  return VLString.isNotEmpty(text) ? text : null
}

/** A written answer that was handed in: its document comes inline or lies at an address. */
export class SubmittedAnswerBase {
  readonly id: string | null
  readonly infoUrl: string
  readonly info: string | null
  readonly score: number | null
  readonly totalScore: number | null
  /** The document, once it is there. */
  answerData: JsonMap | null

  constructor({
    id = null,
    infoUrl = '',
    info = null,
    score = null,
    totalScore = null,
    answerData = null,
  }: SubmittedAnswerFields = {}) {
    this.id = id
    this.infoUrl = infoUrl
    this.info = info
    this.score = score
    this.totalScore = totalScore
    this.answerData = answerData
  }

  /** Null without a document. */
  static fromJson(json: unknown): SubmittedAnswerBase | null {
    const map = asMap(json) ?? {}
    const infoUrl = textOf(map.infoUrl)
    const info = textOf(map.info)
    if (!infoUrl && !info) return null
    return new SubmittedAnswerBase({
      id: textOf(map.id),
      infoUrl: infoUrl ?? '',
      info,
      score: JsonUtils.tryGetDouble(map, 'score'),
      totalScore: JsonUtils.tryGetDouble(map, 'totalScore'),
    })
  }

  async loadAnswerData(): Promise<JsonMap | null> {
    if (this.answerData) return this.answerData
    const userId = UserData.loggedUserData?.id ?? null
    const text = this.infoUrl ? await AppAnswerTools.loadInfo(this.infoUrl, userId) : this.info
    this.answerData = asMap(parseJson(text ?? ''))
    return this.answerData
  }
}
