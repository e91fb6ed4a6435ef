/** What is read aloud. `value` names it in the host's settings. */
export class OralType {
  static readonly word = new OralType(1, 'word')
  static readonly sentence = new OralType(2, 'sentence')
  static readonly paragraph = new OralType(3, 'paragraph')
  static readonly all = [OralType.word, OralType.sentence, OralType.paragraph] as const

  private constructor(
    readonly id: number,
    readonly value: string,
  ) {}

  toString(): string {
    return `OralType.${this.value}`
  }
}
