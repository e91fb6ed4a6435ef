import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'

export class AppInfo {
  /** True for a tablet: the shortest side of the window is longer than 600 logical pixels. */
  static get isPad(): boolean {
    const { width, height } = ScreenMetrics.current
    return Math.min(width, height) > 600
  }
}
