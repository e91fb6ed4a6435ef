export class OralEvaluateInitStatusV2 {
  static readonly Initializing = new OralEvaluateInitStatusV2('Initializing')
  static readonly Initialized = new OralEvaluateInitStatusV2('Initialized')
  static readonly InitializeFailure = new OralEvaluateInitStatusV2('InitializeFailure')

  private constructor(readonly name: string) {}

  toString(): string {
    return `OralEvaluateInitStatusV2.${this.name}`
  }
}
