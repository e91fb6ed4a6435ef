import { BehaviorSubject } from 'rxjs'
import { focusedField } from './focusedField.ts'

export interface Insets {
  left: number
  top: number
  right: number
  bottom: number
}

export interface Metrics {
  /** Of the window without regard to the keyboard, in logical pixels. */
  width: number
  height: number
  /** What the system's bars and the rounded corners take. */
  safeArea: Insets
  /** How much of the bottom the keyboard covers. */
  keyboard: number
}

const sides = ['left', 'top', 'right', 'bottom'] as const
const noInsets: Insets = { left: 0, top: 0, right: 0, bottom: 0 }

/** The safe area as the web view itself knows it. */
function measureSafeArea(): Insets {
  const probe = document.createElement('div')
  probe.style.cssText = `position:fixed;visibility:hidden;${sides.map(side => `padding-${side}:env(safe-area-inset-${side},0px)`).join(';')}`
  document.body.append(probe)
  const style = getComputedStyle(probe)
  const [left, top, right, bottom] = sides.map(
    side => Number.parseFloat(style.getPropertyValue(`padding-${side}`)) || 0,
  )
  probe.remove()
  return { left: left ?? 0, top: top ?? 0, right: right ?? 0, bottom: bottom ?? 0 }
}

/** The four numbers "left,top,right,bottom" or a map of them; null for anything else. */
function readInsets(value: unknown): Insets | null {
  const parts = typeof value === 'string' ? value.split(',') : sides.map(side => Object(value)[side])
  const [left, top, right, bottom] = parts.map(Number)
  const all = [left, top, right, bottom]
  if (parts.length !== 4 || !all.every(part => Number.isFinite(part))) return null
  return { left: left ?? 0, top: top ?? 0, right: right ?? 0, bottom: bottom ?? 0 }
}

let hostSafeArea: Insets | null = null

function measure(before: Metrics | null): Metrics {
  const { innerWidth: width, innerHeight } = window
  // Some systems shrink the window for the keyboard, others lay the keyboard over it.
  const shrunk = before && before.width === width && innerHeight < before.height && focusedField()
  const height = shrunk ? before.height : innerHeight
  const visible = window.visualViewport ? Math.min(innerHeight, window.visualViewport.height) : innerHeight
  const keyboard = focusedField() ? Math.max(0, Math.round(height - visible)) : 0
  return { width, height, safeArea: hostSafeArea ?? measureSafeArea(), keyboard }
}

/** The size of the screen, followed as it turns, as the keyboard comes and as the host reports its bars. */
export class ScreenMetrics {
  private static readonly subject = new BehaviorSubject<Metrics>({
    width: 375,
    height: 812,
    safeArea: noInsets,
    keyboard: 0,
  })

  static get current(): Metrics {
    return ScreenMetrics.subject.value
  }

  static readonly changes = ScreenMetrics.subject.asObservable()

  /** Starts following the window. To be called once, before the first screen. */
  static init(): void {
    hostSafeArea = readInsets(new URLSearchParams(location.search).get('safeArea') ?? '')
    const { refresh } = ScreenMetrics
    ScreenMetrics.publish(measure(null))
    window.addEventListener('resize', refresh)
    window.visualViewport?.addEventListener('resize', refresh)
    document.addEventListener('focusout', () => setTimeout(refresh, 300))
  }

  /** For a host whose web view does not know the safe area itself. */
  static setHostSafeArea(area: unknown): void {
    hostSafeArea = readInsets(area)
    ScreenMetrics.refresh()
  }

  private static refresh(): void {
    ScreenMetrics.publish(measure(ScreenMetrics.current))
  }

  private static publish(metrics: Metrics) {
    const root = document.documentElement.style
    for (const side of sides) root.setProperty(`--safe-${side}`, `${metrics.safeArea[side]}px`)
    // The keyboard lies over the bar below.
    if (metrics.keyboard > 0) root.setProperty('--safe-bottom', '0px')
    // Where the window itself has shrunk, the page already ends above the keyboard.
    const shrunk = metrics.height - window.innerHeight
    root.setProperty('--keyboard', `${Math.max(0, metrics.keyboard - shrunk)}px`)
    const before = ScreenMetrics.current
    if (JSON.stringify(metrics) !== JSON.stringify(before)) ScreenMetrics.subject.next(metrics)
    // A browser that scrolls there by itself may do so before the page has made room.
    if (metrics.keyboard > before.keyboard) focusedField()?.scrollIntoView({ block: 'nearest' })
  }
}
