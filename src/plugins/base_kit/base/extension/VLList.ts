export class VLList {
  /** The index of the first item that passes the test, or null. */
  static vlIndexWhere<E>(items: readonly E[], test: (item: E) => boolean): number | null {
    const index = items.findIndex(item => test(item))
    return index < 0 ? null : index
  }

  /** The same items in an order of chance; the list itself stays as it is. */
  static shuffled<E>(items: readonly E[]): E[] {
    return items
      .map(item => ({ item, place: Math.random() }))
      .sort((one, other) => one.place - other.place)
      .map(({ item }) => item)
  }
}
