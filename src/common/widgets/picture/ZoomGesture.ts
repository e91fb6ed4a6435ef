import { SpeedTrace } from '@/toolkit/SpeedTrace.ts'
import { keepInside, type Place, type Zoom, zoomAt } from './ZoomPlace.ts'

interface Point {
  x: number
  y: number
}

interface Held {
  /** Of the content, when the fingers took it. */
  place: Place
  /** The finger, or the middle between two. */
  at: Point
  /** Between two fingers; 0 for one. */
  distance: number
}

const slop = 6
/** Two taps within this time are one double tap. */
const doubleTapTime = 260
/** For so many milliseconds of its speed the content glides on when the finger lets go. */
const glide = 160

const middle = ([one = { x: 0, y: 0 }, other = one]: readonly Point[]): Point => ({
  x: (one.x + other.x) / 2,
  y: (one.y + other.y) / 2,
})
const distance = ([one, other]: readonly Point[]) =>
  one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0

/**
 * Fingers that zoom and move content in a box: two pinch, one moves what is larger than the box, a double tap zooms in
 * and out. Any other drag goes on to what lies around, such as a pager.
 */
export class ZoomGesture {
  private zoom: Zoom | null = null
  private place: Place = { scale: 1, x: 0, y: 0 }
  private readonly fingers = new Map<number, Point>()
  private held: Held | null = null
  private moving = false
  private readonly speeds = { x: new SpeedTrace(), y: new SpeedTrace() }
  private tapped: { at: Point; timer: ReturnType<typeof setTimeout> } | null = null
  private readonly listening = new AbortController()

  constructor(
    private readonly box: HTMLElement,
    private readonly content: HTMLElement,
    private readonly onTap: () => void,
  ) {
    const { signal } = this.listening
    const options = { signal }
    box.addEventListener('pointerdown', event => this.down(event), options)
    box.addEventListener('pointermove', event => this.move(event), options)
    box.addEventListener('pointerup', event => this.up(event, true), options)
    box.addEventListener('pointercancel', event => this.up(event, false), options)
    // Else the browser scrolls with two fingers, and takes the end of a drag for a throw.
    const keep = (event: TouchEvent) => {
      if ((event.touches.length > 1 || this.moving) && event.cancelable) event.preventDefault()
    }
    box.addEventListener('touchstart', keep, { signal, passive: false })
    box.addEventListener('touchmove', keep, { signal, passive: false })
  }

  /** For content that has come, or another size of the box. */
  begin(zoom: Zoom): void {
    this.zoom = zoom
    this.held = null
    this.show({ scale: zoom.least, x: 0, y: 0 })
  }

  dispose(): void {
    this.listening.abort()
    clearTimeout(this.tapped?.timer)
  }

  private show(place: Place, duration = 0) {
    if (!this.zoom) return
    this.place = keepInside(place, this.zoom)
    const { scale, x, y } = this.place
    const { style } = this.content
    style.transition = duration ? `transform ${duration}ms cubic-bezier(0.2, 0.7, 0.3, 1)` : ''
    style.transform = `translate(${x}px, ${y}px) scale(${scale})`
    // What can't be moved leaves up and down to the browser.
    this.box.style.touchAction = this.canMove(1, 1) || this.canMove(-1, -1) ? 'none' : 'pan-y'
  }

  /** Whether there is more of the content in a direction. */
  private canMove(x: number, y: number): boolean {
    const { place, zoom } = this
    if (!zoom) return false
    const next = keepInside({ ...place, x: place.x + x, y: place.y + y }, zoom)
    return Math.abs(next.x - place.x) > 0.5 || Math.abs(next.y - place.y) > 0.5
  }

  private down({ pointerId, isPrimary, button, clientX, clientY }: PointerEvent) {
    if (!this.zoom || button !== 0) return
    // The end of a drag that a pager has taken over is not heard here.
    if (isPrimary) this.fingers.clear()
    const { left, top } = this.box.getBoundingClientRect()
    this.fingers.set(pointerId, { x: clientX - left, y: clientY - top })
    this.halt()
    this.moving = this.fingers.size > 1
    this.hold()
  }

  private hold() {
    const points = [...this.fingers.values()]
    this.held = points.length ? { place: this.place, at: middle(points), distance: distance(points) } : null
    this.speeds.x.clear()
    this.speeds.y.clear()
  }

  /** Stops content that still glides where it is. */
  private halt() {
    const { transform } = getComputedStyle(this.content)
    if (!this.content.style.transition || !transform.startsWith('matrix')) return
    const { a, e, f } = new DOMMatrix(transform)
    this.show({ scale: a, x: e, y: f })
  }

  private move(event: PointerEvent) {
    const { held, zoom } = this
    if (!held || !zoom || !this.fingers.has(event.pointerId)) return
    const { left, top } = this.box.getBoundingClientRect()
    this.fingers.set(event.pointerId, { x: event.clientX - left, y: event.clientY - top })
    const points = [...this.fingers.values()]
    const at = middle(points)
    const way = { x: at.x - held.at.x, y: at.y - held.at.y }
    if (!this.moving) {
      if (Math.hypot(way.x, way.y) < slop) return
      const sideways = Math.abs(way.x) > Math.abs(way.y)
      this.moving = this.canMove(sideways ? Math.sign(way.x) : 0, sideways ? 0 : Math.sign(way.y))
      if (!this.moving) {
        this.held = null
        return
      }
      this.box.setPointerCapture(event.pointerId)
    }
    event.stopPropagation()
    this.speeds.x.add(at.x, event.timeStamp)
    this.speeds.y.add(at.y, event.timeStamp)
    const moved = { ...held.place, x: held.place.x + way.x, y: held.place.y + way.y }
    const scale = held.distance ? (held.place.scale * distance(points)) / held.distance : held.place.scale
    this.show(zoomAt(moved, scale, at, zoom))
  }

  private up({ pointerId, timeStamp }: PointerEvent, lifted: boolean) {
    const point = this.fingers.get(pointerId)
    if (!point) return
    this.fingers.delete(pointerId)
    const { held, moving, place } = this
    if (this.fingers.size > 0) {
      // The finger that stays moves the content on.
      this.hold()
      return
    }
    this.held = null
    if (moving && held?.distance === 0) {
      const x = place.x + this.speeds.x.speedAt(timeStamp) * glide
      const y = place.y + this.speeds.y.speedAt(timeStamp) * glide
      this.show({ ...place, x, y }, 320)
    }
    // A finger that has gone on to the pager holds nothing any more.
    if (lifted && held && !moving) this.tap(point)
    this.moving = false
  }

  private tap(at: Point) {
    const { tapped, zoom, place } = this
    clearTimeout(tapped?.timer)
    this.tapped = null
    if (!zoom) return
    if (tapped && Math.hypot(at.x - tapped.at.x, at.y - tapped.at.y) < 40) {
      const isLarge = place.scale > zoom.least * 1.01
      this.show(zoomAt(place, isLarge ? zoom.least : zoom.least * 2.5, at, zoom), 240)
      return
    }
    const timer = setTimeout(() => {
      this.tapped = null
      this.onTap()
    }, doubleTapTime)
    this.tapped = { at, timer }
  }
}
