/** The two speech engines of the host. `value` names the engine on the channel. */
export class EngineType {
  static readonly sound = new EngineType('sound', 'singsound')
  static readonly zhiYan = new EngineType('zhiYan', 'zhiyan')

  private constructor(
    readonly name: string,
    readonly value: string,
  ) {}

  toString(): string {
    return `EngineType.${this.name}`
  }
}
