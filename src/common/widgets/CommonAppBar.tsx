import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'

interface CommonAppBarOptions extends AppWidgetOptions {
  titleColor?: number
  background?: number
  actions?: readonly ReactNode[]
  /** Of the background, from 0 to 1, until `onOpacity` changes it. */
  opacity?: number
}

/** The app bar as a view of its own, whose background can fade in while the content scrolls. */
export class CommonAppBar extends AppWidget {
  constructor(
    readonly titleText: string,
    readonly onPressed: (() => void) | null = null,
    readonly options: CommonAppBarOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new CommonAppBarState()
  }
}

const transparent = 0x00ffffff

function fade(color: number, opacity: number): number {
  const alpha = Math.round((color >>> 24) * opacity)
  return ((alpha << 24) | (color & 0xffffff)) >>> 0
}

export class CommonAppBarState extends AppWidgetState<CommonAppBar> {
  private _opacity = 1

  override initState(): void {
    super.initState()
    this._opacity = this.widget.options.opacity ?? 1
  }

  onOpacity(opacity: number): void {
    if (opacity === this._opacity) return
    this.setState(() => {
      this._opacity = opacity
    })
  }

  override build(): ReactNode {
    const { titleText, onPressed, options } = this.widget
    const { titleColor = 0xff333333, background = transparent, actions = [] } = options
    return AppBarUtils.buildCommonAppBar(this.context, {
      titleText,
      onPressed,
      textColor: titleColor,
      background: fade(background, this._opacity),
      actions,
    })
  }
}
