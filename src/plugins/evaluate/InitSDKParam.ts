/** What one engine is initialised with; `engineType` is the engine's value on the channel. */
export class InitSDKParam {
  constructor(
    readonly engineType: string,
    readonly userId: string | null = null,
  ) {}

  get toJson(): Record<string, unknown> {
    return { engineType: this.engineType, userId: this.userId }
  }
}
