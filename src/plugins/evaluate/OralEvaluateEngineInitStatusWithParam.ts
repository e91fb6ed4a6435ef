import { InitSDKParam } from './InitSDKParam.ts'
import type { OralEvaluateInitStatusV2 } from './OralEvaluateInitStatusV2.ts'

/** What the module knows of one engine. */
export class OralEvaluateEngineInitStatusWithParam extends InitSDKParam {
  constructor(
    public status: OralEvaluateInitStatusV2,
    engineType: string,
    userId: string | null = null,
    public engineReady = false,
  ) {
    super(engineType, userId)
  }

  static fromParam(
    status: OralEvaluateInitStatusV2,
    param: InitSDKParam,
  ): OralEvaluateEngineInitStatusWithParam {
    return new OralEvaluateEngineInitStatusWithParam(status, param.engineType, param.userId)
  }

  get diagnosticDescription(): string {
    return `status=OralEvaluateInitStatusV2.${this.status} engineReady=${this.engineReady} userId=${this.userId ? '有值' : '空'}`
  }

  override toString(): string {
    return this.diagnosticDescription
  }
}
