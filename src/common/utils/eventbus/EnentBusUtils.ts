import { GlobalEventBus } from '@/common/utils/GlobalEventBus.ts'

/** Holds the one bus of the module. */
export class EnentBusUtils {
  static readonly eventBus = new GlobalEventBus()
}
