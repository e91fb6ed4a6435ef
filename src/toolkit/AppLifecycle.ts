import { BehaviorSubject, distinctUntilChanged, filter } from 'rxjs'

export type AppLifecycleState = 'resumed' | 'paused'

const read = (): AppLifecycleState => (document.visibilityState === 'hidden' ? 'paused' : 'resumed')

/** Whether the app is in the foreground. A host that hides or pauses its web view tells the page so. */
export class AppLifecycle {
  private static subject: BehaviorSubject<AppLifecycleState> | null = null

  private static get states(): BehaviorSubject<AppLifecycleState> {
    if (!AppLifecycle.subject) {
      const states = new BehaviorSubject(read())
      document.addEventListener('visibilitychange', () => states.next(read()))
      window.addEventListener('pagehide', () => states.next('paused'))
      window.addEventListener('pageshow', () => states.next(read()))
      AppLifecycle.subject = states
    }
    return AppLifecycle.subject
  }

  static get state(): AppLifecycleState {
    return AppLifecycle.states.value
  }

  /** Begins with the state of the moment. */
  static get changes() {
    return AppLifecycle.states.pipe(distinctUntilChanged())
  }

  /** Each time that the pupil comes back to the app. */
  static get returns() {
    return AppLifecycle.changes.pipe(filter((state, index) => index > 0 && state === 'resumed'))
  }
}
