import type { Subscription, Unsubscribable } from 'rxjs'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'

interface SubscriptionManager {
  vlAddStreamSubscription(name: string, subscription: Unsubscribable): void
}

/** Hears the events of a class for as long as the screen lives. Another listener under the name takes its place. */
export function vlAddEventBusListen<E extends object>(
  manager: SubscriptionManager,
  type: abstract new (...args: never[]) => E,
  name: string,
  handler: (event: E) => void,
): Subscription {
  const subscription = EnentBusUtils.eventBus.on(type).subscribe(handler)
  manager.vlAddStreamSubscription(name, subscription)
  return subscription
}
