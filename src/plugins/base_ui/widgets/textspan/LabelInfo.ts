import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { StyleType } from './StyleType.ts'

/** A label of the markup and those inside it. */
export class LabelInfo {
  children: LabelInfo[] | null = null

  constructor(
    readonly start: number,
    public end: number,
    readonly type: StyleType,
  ) {
    if (end < start) VLLog.printLog('标签数据异常')
  }
}
