import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { OralEvaluatedItemV2 } from './OralEvaluatedItemV2.ts'
import type { OralEvaluateTaskStatusV2 } from './OralEvaluateTaskStatusV2.ts'

/** One change of a task's status. */
export class OralEvaluateTaskStatusDataV2 {
  private item: OralEvaluatedItemV2 | null = null

  /**
   * The data of "Recording" is the volume from the host, or true from the task's own clock; of a result its map;
   * of "EvaluateFailure" the error text.
   */
  constructor(
    readonly status: OralEvaluateTaskStatusV2,
    readonly data: unknown = null,
  ) {}

  get lastEvaluatedItem(): OralEvaluatedItemV2 | null {
    if (this.status !== 'EvaluateSuccess' && this.status !== 'LastScore') return null
    try {
      this.item ??= OralEvaluatedItemV2.fromJson(this.data)
    } catch (error) {
      VLLog.printLog(String(error))
    }
    return this.item
  }

  toString(): string {
    const { status, data } = this
    return `OralEvaluateTaskStatusData(status: OralEvaluateTaskStatusV2.${status}, data: ${data})`
  }
}
