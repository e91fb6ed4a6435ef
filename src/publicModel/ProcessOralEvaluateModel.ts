import { evaluateUserId } from '@/common/evaluate/evaluateUserId.ts'
import { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'

/** The step of a phonetic practice question that is read aloud. */
export class ProcessOralEvaluateModel extends OralEvaluateQuestionBaseV2 {
  /** The value of an `EvaluateTypeIdEnum`. */
  id: number | null = null
  /** Whether the question's own scoring parameters apply. */
  enable: boolean | null = null
  rateScale: number | null = null
  score: number | null = null
  /** With markup. */
  refText: string | null = null
  precision: number | null = null
  remark: string | null = null
  taskId: string | null = null
  /** The longest time to record, in seconds. */
  oralEvaluateTime: number | null = null

  static fromJson(json: unknown): ProcessOralEvaluateModel | null {
    const map = asMap(json)
    if (!map) return null
    const model = new ProcessOralEvaluateModel()
    model.id = VLMap.value(map, 'id', 'int')
    model.enable = VLMap.value(map, 'enable', 'bool')
    model.rateScale = VLMap.value(map, 'rateScale', 'double')
    model.score = VLMap.value(map, 'score', 'int')
    model.refText = VLMap.value(map, 'refText', 'text')
    model.precision = VLMap.value(map, 'precision', 'double')
    model.remark = VLMap.value(map, 'remark', 'text')
    model.taskId = VLMap.value(map, 'taskId', 'text')
    model.oralEvaluateTime = VLMap.value(map, 'oralEvaluateTime', 'int')
    return model
  }

  toJson(): JsonMap {
    const { id, enable, rateScale, score, refText, precision, remark, oralEvaluateTime } = this
    return { id, enable, rateScale, score, refText, precision, remark, oralEvaluateTime }
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    const { refText, engineType, taskId } = this
    if (!VLString.isNotEmpty(refText)) return null
    const duration = VLDuration.seconds(this.limit)
    return new VLOralEvaluateTaskV2(engineType, taskId ?? '', this.configOf(refText), duration)
  }

  private configOf(text: string): SSOralEvaluateConfigV2 {
    const { engineType } = this
    const oralType = OralType.all.find(({ id }) => id === this.id)
    const config = oralType
      ? SSOralEvaluateConfigV2.of(oralType, engineType, text, evaluateUserId())
      : new SSOralEvaluateConfigV2()
    if (!this.enable) return config
    config.precision = this.precision ?? 0.1
    if (oralType || engineType === EngineType.zhiYan) config.typeThres = Math.trunc(this.rateScale ?? 1)
    else config.rateScale = this.rateScale ?? 1
    return config
  }

  /** In whole seconds. */
  private get limit(): number {
    if (this.oralEvaluateTime && this.oralEvaluateTime > 0) return this.oralEvaluateTime
    const difference = (this.score ?? 0) - Math.trunc(this.rateScale ?? 0)
    return difference > 0 ? Math.trunc(1.5 * difference) : 10
  }
}
