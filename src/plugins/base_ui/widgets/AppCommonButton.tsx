import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { insetsToCss } from '@/toolkit/insets.ts'
import type { Insets } from '@/toolkit/ScreenMetrics.ts'
import styles from './AppCommonButton.module.css'
import { CommonButtonConfig } from './CommonButtonConfig.ts'

export type AppButtonStyle = 'confirm' | 'cancel' | 'warning'

export interface AppCommonButtonProps {
  onTap: (() => void) | null
  text?: string | null
  buttonStyle?: AppButtonStyle
  /** Takes the place of the text. */
  child?: ReactNode
  /** Background while a finger is down; without effect on a warning. */
  downColor?: number | null
  /** Background at rest, below the gradient when there is one; without effect on a warning. */
  upColor?: number | null
  textColor?: number | null
  /** In logical pixels. */
  height?: number | null
  margin?: Insets | null
  padding?: Insets | null
  enable?: boolean
}

interface Look {
  down: number
  up: number
  text: number
  gradient?: CommonButtonConfig['confirmGradient']
}

type Given = Pick<AppCommonButtonProps, 'downColor' | 'upColor' | 'textColor'>

const looks: Record<AppButtonStyle, (given: Given, config: CommonButtonConfig) => Look> = {
  confirm: ({ downColor, upColor, textColor }, config) => ({
    down: downColor ?? config.confirmDownColor ?? 0xff0565f3,
    up: upColor ?? config.confirmUpColor ?? 0xff1976ff,
    text: textColor ?? config.confirmTextColor ?? 0xffffffff,
    gradient: config.confirmGradient,
  }),
  cancel: ({ downColor, upColor, textColor }, config) => ({
    down: downColor ?? config.cancelDownColor ?? 0xfff6f6f6,
    up: upColor ?? config.cancelUpColor ?? 0xfff6f6f6,
    text: textColor ?? config.cancelTextColor ?? 0xff666666,
  }),
  warning: ({ textColor }, config) => ({
    down: config.warningDownColor ?? 0xffff3c30,
    up: config.warningUpColor ?? 0xffff3c30,
    text: textColor ?? config.warningTextColor ?? 0xffffffff,
  }),
}

function backgroundOf({ down, up, gradient }: Look, isDown: boolean): string {
  if (isDown) return argbToCss(down)
  if (!gradient) return argbToCss(up)
  return `linear-gradient(to right, ${gradient.map(argbToCss).join(', ')}) ${argbToCss(up)}`
}

function heightOf(given: number | null | undefined, config: CommonButtonConfig): number {
  const height = given ?? config.height ?? 40
  return height > 0 ? height : 44
}

/** To be read on the pale ground of a disabled button, which white is not. */
const disabledText = 0xffbf5b40

/** How long the pressed colour still shows after the finger has lifted. */
const pressedFor = 100

/** The pill-shaped button of dialogs and screens. Without a width of its own it fills its place. */
export function AppCommonButton(props: AppCommonButtonProps) {
  const { onTap, text, buttonStyle = 'confirm', child, margin, padding, enable = true } = props
  const [isDown, setIsDown] = useState(false)
  const release = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(release.current), [])

  const config = CommonButtonConfig.shared
  const look = looks[buttonStyle](props, config)
  const height = heightOf(props.height, config)
  const disabled = config.disableColor === null ? 'transparent' : argbToCss(config.disableColor)

  const press = () => {
    clearTimeout(release.current)
    setIsDown(true)
  }
  const lift = () => {
    clearTimeout(release.current)
    release.current = setTimeout(() => setIsDown(false), pressedFor)
  }
  return (
    <div className={styles.place} style={{ padding: margin ? insetsToCss(margin) : 0 }}>
      <button
        type="button"
        disabled={!enable}
        className={styles.button}
        style={{
          height,
          borderRadius: height / 2,
          padding: padding ? insetsToCss(padding) : 0,
          background: enable ? backgroundOf(look, isDown) : disabled,
          color: argbToCss(enable ? look.text : disabledText),
          fontSize: ScaleEdgeInset.vlSetWidth(config.fontSize ?? 16),
        }}
        onPointerDown={press}
        onPointerUp={lift}
        onPointerCancel={lift}
        onPointerLeave={lift}
        onClick={() => onTap?.()}
      >
        {child ?? text ?? ''}
      </button>
    </div>
  )
}
