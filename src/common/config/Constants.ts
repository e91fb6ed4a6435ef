export class Constants {
  /** Each is 1024 times the one before. */
  static readonly sizeUnit = ['B', 'KB', 'MB', 'GB', 'TB', 'PB'] as const

  /** The largest file that is handed to WeChat, in bytes. */
  static readonly wxShareFileSizeLimit = 10 * 1024 * 1024
}
