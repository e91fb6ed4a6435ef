import { EventNotification } from '@/common/config/EventNotification.ts'

/** A recording began or ended somewhere in the module. */
export class VLOralEvaluateStatusEventNotification extends EventNotification {
  constructor() {
    super('VLOralEvaluateStatusEventNotification')
  }
}
