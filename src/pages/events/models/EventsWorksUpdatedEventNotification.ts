import { EventNotification } from '@/common/events/EventNotification.ts'
import type { EventsTaskModel } from './EventsTaskModel.ts'
import type { EventsWorksModel } from './EventsWorksModel.ts'

interface WorksNews {
  eventTask: EventsTaskModel
  materialId: string | null
  worksModel: EventsWorksModel
  /** The entry is new. */
  isSubmitted?: boolean
  /** The pupil likes it, or no longer. */
  isLikesChanged?: boolean
}

/** An entry of an event is new, or has more or fewer likes. */
export class EventsWorksUpdatedEventNotification extends EventNotification {
  readonly eventTask: EventsTaskModel
  readonly materialId: string | null
  readonly worksModel: EventsWorksModel
  readonly isSubmitted: boolean
  readonly isLikesChanged: boolean

  constructor({ eventTask, materialId, worksModel, isSubmitted = false, isLikesChanged = false }: WorksNews) {
    super('Events.WorksUpdated')
    this.eventTask = eventTask
    this.materialId = materialId
    this.worksModel = worksModel
    this.isSubmitted = isSubmitted
    this.isLikesChanged = isLikesChanged
  }
}
