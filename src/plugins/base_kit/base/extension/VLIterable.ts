/** Operations on lists and everything else that can be walked; none fails on an empty one. */
export class VLIterable {
  static elementOrNullAt<E>(items: Iterable<E> | null | undefined, index: number): E | null {
    if (!items || index < 0) return null
    if (Array.isArray(items)) return index < items.length ? items[index] : null
    let position = 0
    for (const item of items) if (position++ === index) return item
    return null
  }

  static firstOrNull<E>(items: Iterable<E>): E | null {
    return VLIterable.elementOrNullAt(items, 0)
  }

  static lastOrNull<E>(items: Iterable<E>): E | null {
    const list = Array.isArray(items) ? items : [...items]
    return VLIterable.elementOrNullAt<E>(list, list.length - 1)
  }

  static firstWhereOrNull<E>(items: Iterable<E>, test: (item: E) => boolean): E | null {
    for (const item of items) if (test(item)) return item
    return null
  }

  /** The first answer that is not null; the items after it are not asked. */
  static forEachReturn<E, R>(items: Iterable<E>, ask: (item: E) => R | null | undefined): R | null {
    for (const item of items) {
      const answer = ask(item)
      if (answer != null) return answer
    }
    return null
  }
}
