export class VLList {
  /** The index of the first item that passes the test, or null. */
  static vlIndexWhere<E>(items: readonly E[], test: (item: E) => boolean): number | null {
    const index = items.findIndex(item => test(item))
    return index < 0 ? null : index
  }
}
