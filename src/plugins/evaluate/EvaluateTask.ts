import type { JsonMap } from '@/platform/json.ts'
import type { EngineType } from './EngineType.ts'
import type { OralEvaluateTaskStatusDataV2 } from './OralEvaluateTaskStatusDataV2.ts'

/** What the bridge to the engines needs of a task. */
export interface EvaluateTask {
  readonly engineType: EngineType
  readonly taskId: string
  /** Given by the engine. */
  reqId: string
  /** Milliseconds recorded so far. */
  readonly elapsed: number
  /** What the host is told of the task. */
  readonly dataMap: JsonMap
  changeTaskStatus(statusData: OralEvaluateTaskStatusDataV2): void
}
