import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { EventPage } from './EventPage.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import type { EventsWorksModel } from './models/EventsWorksModel.ts'

/** A page about one entry of an event. */
export abstract class EntryPage extends EventPage {
  constructor(
    moduleKey: ModuleKey,
    eventTask: EventsTaskModel,
    /** Its id is enough. */
    readonly worksModel: EventsWorksModel,
  ) {
    super(moduleKey, eventTask)
  }
}
