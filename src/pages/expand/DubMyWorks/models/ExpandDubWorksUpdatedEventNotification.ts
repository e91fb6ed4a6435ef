import { EventNotification } from '@/common/events/EventNotification.ts'
import type { ExpandDubWorksModel } from '@/pages/expand/models/ExpandDubWorksModel.ts'

/** A published dub has more or fewer likes. */
export class ExpandDubWorksUpdatedEventNotification extends EventNotification {
  constructor(readonly worksModel: ExpandDubWorksModel) {
    super('ExpandDubWorks')
  }
}
