/** The module's own looks of `AppCommonButton`. What is null leaves the button its built-in look. */
export class CommonButtonConfig {
  static readonly shared = new CommonButtonConfig()

  /** In logical pixels, used as it is. */
  height: number | null = null
  /** In design lengths: each button scales it. */
  fontSize: number | null = null
  /** Colours from left to right. */
  confirmGradient: readonly [number, number] | null = null
  confirmDownColor: number | null = null
  confirmUpColor: number | null = null
  confirmTextColor: number | null = null
  disableColor: number | null = null
  cancelDownColor: number | null = null
  cancelUpColor: number | null = null
  cancelTextColor: number | null = null
  warningDownColor: number | null = null
  warningUpColor: number | null = null
  warningTextColor: number | null = null

  static init(height: number, fontSize: number): void {
    Object.assign(CommonButtonConfig.shared, {
      height,
      fontSize,
      confirmGradient: [0xfff87858, 0xffffb38b],
      confirmDownColor: 0xfff87858,
      confirmUpColor: 0xffffffff,
      confirmTextColor: 0xffffffff,
      disableColor: 0xffffd7cb,
      cancelDownColor: 0xfff6f6f6,
      cancelUpColor: 0xfff6f6f6,
      cancelTextColor: 0xff666666,
      warningDownColor: 0xffff3c30,
      warningUpColor: 0xffff3c30,
      warningTextColor: 0xffffffff,
    } satisfies Partial<CommonButtonConfig>)
  }
}
