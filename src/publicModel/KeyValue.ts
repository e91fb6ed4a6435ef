/** A labelled entry of a tab bar or of a list of options. */
export class KeyValue<V = unknown> {
  constructor(
    readonly key: string,
    readonly value: V,
    public selected = false,
  ) {}

  toJson() {
    return { key: this.key, value: this.value }
  }
}
