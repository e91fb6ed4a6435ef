import type { Unsubscribable } from 'rxjs'
import type { Constructor } from '@/toolkit/mixin.ts'

/** Keeps subscriptions by name. A new one under a known name ends the old one. */
export function VLStreamSubscriptionManagerMixin<T extends Constructor>(Base: T) {
  abstract class SubscriptionManager extends Base {
    private _subscriptions = new Map<string, Unsubscribable>()

    vlAddStreamSubscription(name: string, subscription: Unsubscribable): void {
      this._subscriptions.get(name)?.unsubscribe()
      this._subscriptions.set(name, subscription)
    }

    cancelStreamSubscriptions(): void {
      const running = this._subscriptions
      this._subscriptions = new Map()
      for (const subscription of running.values()) subscription.unsubscribe()
    }
  }
  return SubscriptionManager
}
