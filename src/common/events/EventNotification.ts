import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'

/** An event of the global bus that carries a name and any data. */
export class EventNotification {
  constructor(
    readonly name: string,
    public data: unknown = null,
  ) {}

  fireEvent(): void {
    EnentBusUtils.eventBus.fire(this)
  }
}
