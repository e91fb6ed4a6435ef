import { filter, type Observable, Subject } from 'rxjs'
import { afterSender } from '@/toolkit/afterSender.ts'

type EventClass<E> = abstract new (...args: never[]) => E

/** Carries events between screens that do not know one another. Listeners run after the code that fires. */
export class GlobalEventBus {
  private readonly events = new Subject<object>()

  fire(event: object): void {
    this.events.next(event)
  }

  /** The events of a class and of those derived from it. Without a class, every event. */
  on(): Observable<object>
  on<E extends object>(type: EventClass<E>): Observable<E>
  on(type: EventClass<object> = Object): Observable<object> {
    return afterSender(this.events.pipe(filter(event => event instanceof type)))
  }
}
