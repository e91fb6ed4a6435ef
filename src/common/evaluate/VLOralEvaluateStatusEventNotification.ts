import { EventNotification } from '@/common/events/EventNotification.ts'

/** A recording began or ended somewhere in the module. */
export class VLOralEvaluateStatusEventNotification extends EventNotification {
  constructor() {
    super('VLOralEvaluateStatusEventNotification')
  }
}
