import { type DeviceOrientation, SystemSettings } from '@/platform/SystemSettings.ts'
import { type Insets, ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import type { WidgetState } from '@/toolkit/Widget.tsx'
import { FlutterVLBaseMCPlugin } from '../../FlutterVLBaseMCPlugin.ts'
import { ScaleEdgeInset } from '../utils/ScaleEdgeInset.ts'
import { type ScaledInsets, VelmoWidget } from './VelmoWidget.ts'

const portrait: DeviceOrientation[] = ['portraitUp', 'portraitDown']
const landscape: DeviceOrientation[] = ['landscapeLeft', 'landscapeRight']

async function allowOnly(orientations: DeviceOrientation[]) {
  await SystemSettings.setPreferredOrientations(orientations)
  await FlutterVLBaseMCPlugin.setPreferredOrientations(orientations)
}

/** Scaling, the safe area and the orientation for the state of any screen. */
export class VelmoState {
  static scaleWidth(_state: WidgetState, length: number): number {
    return ScaleEdgeInset.vlSetWidth(length)
  }

  static scaleFontSize(_state: WidgetState, length: number): number {
    return ScaleEdgeInset.vlSetWidth(length)
  }

  static scaleEdgeInsetOnly(state: WidgetState, insets: ScaledInsets): Insets {
    return VelmoWidget.scaleEdgeInsetOnly(state.widget, insets)
  }

  /** Only for a state that is still on the screen. */
  static limitingTextScaleFactor(state: WidgetState, max: number): number {
    return VelmoWidget.limitingTextScaleFactor(state.widget, state.context, max)
  }

  static getScreenWidth(_state: WidgetState): number {
    return ScaleEdgeInset.getScreenWidth()
  }

  /** The height of the safe area at the bottom, or the given size where there is none. */
  static screenBottomHeightOrSize(_state: WidgetState, size: number): number {
    const { bottom } = ScreenMetrics.current.safeArea
    return bottom > 0 ? bottom : size
  }

  static unmounted(state: WidgetState): boolean {
    return !state.mounted
  }

  static setVertical(_state: WidgetState): Promise<void> {
    return allowOnly(portrait)
  }

  static setHorizontal(_state: WidgetState): Promise<void> {
    return allowOnly(landscape)
  }
}
