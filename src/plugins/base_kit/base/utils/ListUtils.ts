export class ListUtils {
  static isEmpty(list: readonly unknown[] | null | undefined): boolean {
    return !list || list.length === 0
  }

  static isNotEmpty(list: readonly unknown[] | null | undefined): boolean {
    return !ListUtils.isEmpty(list)
  }
}
