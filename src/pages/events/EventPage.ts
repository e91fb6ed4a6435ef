import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'

/** A page about one event. */
export abstract class EventPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly eventTask: EventsTaskModel,
  ) {
    super({ moduleKey })
  }
}
