import { asMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'

/** What the server answers to a homework that was handed in. */
export class HomeworkTaskSubmittedResult {
  constructor(
    readonly minFinishRate: number,
    readonly score: number,
    readonly scoreRate: number,
    readonly needRedo: boolean | null = null,
  ) {}

  static fromJson(json: unknown): HomeworkTaskSubmittedResult | null {
    const map = asMap(json)
    if (!map) return null
    const minFinishRate = JsonUtils.tryGetDouble(map, 'minFinishRate')
    const score = JsonUtils.tryGetDouble(map, 'score')
    const scoreRate = JsonUtils.tryGetDouble(map, 'scoreRate')
    if (minFinishRate === null || score === null || scoreRate === null) return null
    const needRedo = JsonUtils.tryGetBool(map, 'needRedo')
    return new HomeworkTaskSubmittedResult(minFinishRate, score, scoreRate, needRedo)
  }

  /** It falls short of what the teacher asks, and has to be done again. */
  get isSentBack(): boolean {
    return this.needRedo !== false
  }

  toJson() {
    const { minFinishRate, score, scoreRate, needRedo } = this
    return { minFinishRate, score, scoreRate, needRedo }
  }
}
