import { distinctUntilChanged, map, skip } from 'rxjs'
import { type Insets, ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { AppInfo } from './AppInfo.ts'

type SomeInsets = Partial<Insets>

const padCap = 1.5

/** Scales lengths of the 375 × 812 design to the screen, all by one ratio: the short side over 375. */
export class ScaleEdgeInset {
  static readonly designSize = { width: 375, height: 812 }

  /** Tells of every new scale: a phone has been unfolded, or shows two apps. */
  static readonly changes = ScreenMetrics.changes.pipe(
    map(() => ScaleEdgeInset.vlSetWidth(1)),
    distinctUntilChanged(),
    skip(1),
  )

  static vlSetWidth(length: number): number {
    const ratio = ScaleEdgeInset.getScreenWidth() / ScaleEdgeInset.designSize.width
    return length * (AppInfo.isPad ? Math.min(ratio, padCap) : ratio)
  }

  /** The short side of the screen, however the device is held. */
  static getScreenWidth(): number {
    const { width, height } = ScreenMetrics.current
    return Math.min(width, height)
  }

  static getScreenHeight(): number {
    const { width, height } = ScreenMetrics.current
    return Math.max(width, height)
  }

  static all(value: number): Insets {
    return ScaleEdgeInset.only({ left: value, top: value, right: value, bottom: value })
  }

  static only({ left = 0, top = 0, right = 0, bottom = 0 }: SomeInsets): Insets {
    const scale = ScaleEdgeInset.vlSetWidth
    return { left: scale(left), top: scale(top), right: scale(right), bottom: scale(bottom) }
  }

  /** Adds to the top and the bottom; the added amounts are not scaled. */
  static adjust(insets: Insets, { top = 0, bottom = 0 }: { top?: number; bottom?: number } = {}): Insets {
    return { ...insets, top: insets.top + top, bottom: insets.bottom + bottom }
  }
}
