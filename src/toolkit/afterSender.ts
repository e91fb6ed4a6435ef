import { Observable } from 'rxjs'

/** The same values, each after the code that sent it has returned. The schedulers of RxJS would weigh much more. */
export const afterSender = <T>(values: Observable<T>): Observable<T> =>
  new Observable(listener => values.subscribe(value => queueMicrotask(() => listener.next(value))))
