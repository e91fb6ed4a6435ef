import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import type { StatefulWidget } from '@/toolkit/Widget.tsx'
import { VLLog } from '../../VLLog.ts'
import { ScaleEdgeInset } from '../utils/ScaleEdgeInset.ts'
import { VLObject } from './VLObject.ts'

export interface ScaledInsets extends Partial<Insets> {
  /** Above 0 it stands for left and right. */
  horizontal?: number
  /** Above 0 it stands for top and bottom. */
  vertical?: number
}

/** Scaling and logging for any widget. */
export class VelmoWidget {
  static scaleEdgeInsetOnly(
    _widget: StatefulWidget,
    { horizontal = 0, vertical = 0, ...sides }: ScaledInsets,
  ): Insets {
    return ScaleEdgeInset.only({
      ...sides,
      ...(horizontal > 0 ? { left: horizontal, right: horizontal } : {}),
      ...(vertical > 0 ? { top: vertical, bottom: vertical } : {}),
    })
  }

  /** The text scale of the place, at most `max` when texts are larger than normal. */
  static limitingTextScaleFactor(_widget: StatefulWidget, context: BuildContext, max: number): number {
    const { textScaleFactor = 1 } = context
    return textScaleFactor <= 1 ? textScaleFactor : Math.min(max, textScaleFactor)
  }

  static printLog(widget: StatefulWidget, text: string): void {
    VLLog.printLog(`${VLObject.objectClassName(widget)}: ${text}`)
  }
}
