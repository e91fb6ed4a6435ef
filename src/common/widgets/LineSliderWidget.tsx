import { type ReactNode, useEffect, useRef } from 'react'
import { argbToCss } from '@/toolkit/color.ts'
import { useShownValue } from '@/toolkit/useShownValue.ts'
import styles from './LineSliderWidget.module.css'
import { watchKnob } from './watchKnob.ts'

interface LineSliderWidgetProps {
  /** From 0 to 1. */
  value: number
  /** Colours are 0xAARRGGBB, lengths logical pixels. */
  backgroundColor: number
  valueColor: number
  barHeight: number
  /** The corner radius of the line. */
  dragRadius?: number
  /** The knob. */
  dragWidget: ReactNode
  dragWidth: number
  canDrag?: boolean
  /** What a screen reader calls the line. */
  label?: string
  onDragStart?: () => void
  onDragEnd?: () => void
  /** Gets where on the line the finger is, from 0 to 1. */
  onChange?: (fraction: number) => void
}

const within = (fraction: number) => Math.min(Math.max(fraction || 0, 0), 1)

/** A thin line of progress with a knob that can be tapped and dragged. */
export function LineSliderWidget(props: LineSliderWidgetProps) {
  const { barHeight, dragRadius = barHeight / 2, dragWidth, canDrag = true, label = '进度' } = props
  const [shown, show] = useShownValue(props.value)
  const line = useRef<HTMLDivElement>(null)
  const knob = useRef<HTMLDivElement>(null)
  const latest = useRef({ props, show })
  latest.current = { props, show }

  useEffect(() => {
    if (!canDrag || !knob.current) return
    return watchKnob(knob.current, {
      onStart: () => latest.current.props.onDragStart?.(),
      onMove(x) {
        if (!line.current) return
        const { left, width } = line.current.getBoundingClientRect()
        const fraction = within((x - left) / width)
        latest.current.show(fraction)
        latest.current.props.onChange?.(fraction)
      },
      onEnd: () => latest.current.props.onDragEnd?.(),
    })
  }, [canDrag])

  const value = within(shown)
  const track = { height: barHeight, borderRadius: dragRadius }
  return (
    <div
      ref={line}
      className={styles.line}
      style={{ minHeight: barHeight }}
      role="progressbar"
      aria-label={label}
      aria-valuenow={Math.round(value * 100)}
    >
      <div className={styles.track} style={{ ...track, background: argbToCss(props.backgroundColor) }}>
        <div
          className={styles.fill}
          style={{ background: argbToCss(props.valueColor), width: `${value * 100}%` }}
        />
      </div>
      <div
        ref={knob}
        className={`${styles.knob} ${canDrag ? styles.draggable : ''}`}
        style={{ width: dragWidth, left: `calc((100% - ${dragWidth}px) * ${value})` }}
      >
        {props.dragWidget}
      </div>
    </div>
  )
}
