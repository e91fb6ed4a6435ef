type EnumClass<M> = abstract new (...args: never[]) => M

function membersOf<M>(type: EnumClass<M>): M[] {
  return Object.values(type).filter((each: unknown): each is M => each instanceof type)
}

/**
 * A member of an enumeration whose members travel as a value of their own. The members are the static fields of
 * the enumeration's class, in their order.
 */
export abstract class WireEnum<V extends string | number> {
  constructor(
    readonly value: V,
    readonly label: string,
  ) {}

  static members<M>(this: EnumClass<M>): M[] {
    return membersOf(this)
  }

  /** The member that the value stands for, or null. A number never equals its text. */
  static fromValue<M extends WireEnum<string | number>>(this: EnumClass<M>, value: unknown): M | null {
    return membersOf(this).find(each => each.value === value) ?? null
  }

  toString(): string {
    const name = Object.entries(this.constructor).find(([, member]) => member === this)?.[0]
    return `${this.constructor.name}.${name}`
  }
}
