import type { ReactNode } from 'react'
import type { BuildContext } from './BuildContext.ts'
import type { Navigator } from './Navigator.ts'

export interface RouteSettings {
  name?: string | null
}

export type RouteBuilder = (context: BuildContext) => ReactNode

/** Answers whether the screen may be left by the system's back button or gesture. */
export type PopGuard = () => boolean | Promise<boolean>

/** How a route comes and goes. */
export type RouteMotion = 'page' | 'dialog' | 'sheet' | 'none'

/** One entry of the navigator's stack. `T` is the type of the result with which it is popped. */
export abstract class Route<T = unknown> {
  private static count = 0
  readonly id = ++Route.count
  private readonly completer: { complete(result: T | null): void } = { complete() {} }
  /** The result, or null, as soon as the route is popped or removed. */
  readonly popped = new Promise<T | null>(resolve => {
    this.completer.complete = resolve
  })
  navigator: Navigator | null = null
  /** The element that shows the route while it is on the screen. */
  element: HTMLElement | null = null
  private readonly guards = new Set<PopGuard>()

  constructor(
    readonly settings: RouteSettings,
    readonly builder: RouteBuilder,
  ) {}

  /** True when nothing below can be seen. */
  abstract readonly opaque: boolean
  abstract readonly motion: RouteMotion

  get isCurrent(): boolean {
    return this.navigator?.current === this
  }

  get isActive(): boolean {
    return this.navigator?.routes.includes(this) ?? false
  }

  get hasGuard(): boolean {
    return this.guards.size > 0
  }

  /** Adds a guard and returns the action that takes it away again. */
  addGuard(guard: PopGuard): () => void {
    this.guards.add(guard)
    return () => this.guards.delete(guard)
  }

  async mayPop(): Promise<boolean> {
    for (const guard of [...this.guards]) if (!(await guard())) return false
    return true
  }

  didComplete(result: T | null): void {
    this.completer.complete(result)
  }
}

export interface PageRouteOptions {
  settings?: RouteSettings
  /** False for a page that replaces another without a motion. */
  animated?: boolean
  /** True for a page on which the pupil is still at the one below, such as its film in full size. */
  isPart?: boolean
}

/** A whole screen. Only page routes tell the route observer about covering and uncovering. */
export class PageRoute<T = unknown> extends Route<T> {
  readonly opaque = true
  readonly motion: RouteMotion
  readonly isPart: boolean

  constructor(builder: RouteBuilder, options: PageRouteOptions = {}) {
    super(options.settings ?? {}, builder)
    this.motion = options.animated === false ? 'none' : 'page'
    this.isPart = options.isPart ?? false
  }
}

export interface ModalRouteOptions {
  settings?: RouteSettings
  /** Whether a tap beside the content closes it. */
  barrierDismissible?: boolean
  /** 0xAARRGGBB; black at 54 % when not given. */
  barrierColor?: number
}

/** A view over the screen below, which stays visible behind a barrier: a dialog or a bottom sheet. */
export class ModalRoute<T = unknown> extends Route<T> {
  readonly opaque = false
  readonly barrierDismissible: boolean
  readonly barrierColor: number

  constructor(
    builder: RouteBuilder,
    readonly motion: 'dialog' | 'sheet',
    options: ModalRouteOptions = {},
  ) {
    super(options.settings ?? {}, builder)
    this.barrierDismissible = options.barrierDismissible ?? true
    this.barrierColor = options.barrierColor ?? 0x8a000000
  }
}
