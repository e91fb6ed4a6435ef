import { ReportManager } from '@/common/report/ReportManager.ts'
import type { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { isUnderWay } from '@/plugins/evaluate/OralEvaluateTaskStatusV2.ts'
import type { IOralEvaluateReport } from './IOralEvaluateReport.ts'
import { OralEvaluateTaskV2 } from './OralEvaluateTaskV2.ts'
import { VLOralEvaluateStatusEventNotification } from './VLOralEvaluateStatusEventNotification.ts'

const reportStates = { success: '1', fail: '0', cancel: '2' } as const

/** The last recording that was announced, and whether it was running. */
let announced: { taskId: string; recording: boolean } | null = null

/** The task of the module's screens: tells the others when it records, and can report its results. */
export class VLOralEvaluateTaskV2 extends OralEvaluateTaskV2 implements IOralEvaluateReport {
  override changeTaskStatus(statusData: OralEvaluateTaskStatusDataV2): void {
    const { taskId } = this
    const recording = isUnderWay(statusData.status)
    if (announced?.taskId !== taskId || announced.recording !== recording) {
      announced = { taskId, recording }
      new VLOralEvaluateStatusEventNotification().fireEvent()
    }
    super.changeTaskStatus(statusData)
  }

  /** Reports the status that is being told and every later one that ends an evaluation. */
  oralEvaluateResultReport(): void {
    this.resultBlock = result => {
      const { moduleKey, engineType, reqId, config } = this
      ReportManager.getInstance().reportOralEvaluate(
        moduleKey ?? '',
        engineType.value,
        reqId,
        config.coreType,
        reportStates[result],
      )
    }
  }
}
