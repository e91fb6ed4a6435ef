import type { ReactNode } from 'react'
import type { Unsubscribable } from 'rxjs'
import { type BaseUserRecord, UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { VLObject } from '@/plugins/base_kit/base/extension/VLObject.ts'
import { VLStreamSubscriptionManagerMixin } from '@/plugins/base_kit/base/mixin/VLStreamSubscriptionManagerMixin.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog, VLLogType } from '@/plugins/base_kit/VLLog.ts'
import { MessageDialog, type MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { FrameCallbacks } from '@/toolkit/FrameCallbacks.ts'
import { focusedField } from '@/toolkit/focusedField.ts'
import { OverlayEntry } from '@/toolkit/Overlay.ts'
import type { Route } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { type StatefulWidget, WidgetState } from '@/toolkit/Widget.tsx'
import { LoadingView } from './LoadingView.tsx'

export type FrameCallback = (timeStamp: number, count: number) => void

/** What every screen can do: subscribe, toast, show a loading layer or a dialog, navigate, log. */
export abstract class BaseWidgetState<
  W extends StatefulWidget = StatefulWidget,
> extends VLStreamSubscriptionManagerMixin(WidgetState)<W> {
  private _loading: OverlayEntry | null = null
  private _frameCount = 1

  override initState(): void {
    super.initState()
    const users = UserContext.shared.onUserDataChanged.subscribe(user => {
      if (this.mounted && this.baseUserDataChangedHandle(user)) this.setState()
    })
    this.vlAddStreamSubscription('userData', users)
    // Lengths that the screen has computed are those of the old scale.
    const scales = ScaleEdgeInset.changes.subscribe(() => this.setState())
    this.vlAddStreamSubscription('scale', scales)
    VLLog.d('BaseWidget', `${VLObject.objectClassName(this)}: Lifecycle - initState`)
  }

  /** Answers whether another user, or a change in the user's record, must redraw the screen. */
  baseUserDataChangedHandle(_user: BaseUserRecord | null): boolean {
    return true
  }

  build(): ReactNode {
    return <Scaffold />
  }

  /** A subscription that comes too late, after `dispose`, ends at once. */
  override vlAddStreamSubscription(name: string, subscription: Unsubscribable): void {
    if (this.mounted) super.vlAddStreamSubscription(name, subscription)
    else subscription.unsubscribe()
  }

  /** Runs the callback once, after the next frame, with the count 1. */
  bindingFirstFrame(callback: FrameCallback): boolean {
    FrameCallbacks.afterNextFrame(time => {
      if (this.mounted) callback(time, 1)
    })
    return true
  }

  /** Runs the callback after every frame, with a count that goes up from 2, for as long as the screen lives. */
  bindingPersistentFrame(callback: FrameCallback): boolean {
    const stop = FrameCallbacks.everyFrame(time => {
      if (!this.mounted) return stop()
      this._frameCount += 1
      callback(time, this._frameCount)
    })
    return true
  }

  toast(text: string): void {
    void FlutterVLBaseMCPlugin.shared.toast(text)
  }

  /** Covers the whole screen until `removeOverlayEntry`, with a view of its own where what goes on has a name. */
  showLoading(view: ReactNode = <LoadingView />): OverlayEntry {
    this.removeOverlayEntry()
    const entry = new OverlayEntry(() => view)
    this.context.navigator.overlay.insert(entry)
    this._loading = entry
    return entry
  }

  removeOverlayEntry(): void {
    if (!this.mounted) return
    this._loading?.remove()
    this._loading = null
  }

  /** Answers whether a field of this screen had the keyboard. */
  hideKeyBoard(): boolean {
    const field = focusedField()
    if (!field || !this.context.route?.element?.contains(field)) return false
    field.blur()
    return true
  }

  /** False as soon as the screen begins to leave. */
  get isOpen(): boolean {
    return this.mounted && this.context.route?.isActive !== false
  }

  /** Does nothing once the screen is left. A rich text takes the place of the plain message. */
  showMessageDialog(message: string, options: MessageDialogOptions = {}): void {
    if (!this.isOpen) return
    MessageDialog.showMessageDialog(this.context, options.msgTextSpan ? '' : message, options)
  }

  showMessageDialogSingle(message: string): void {
    this.showMessageDialog(message, { dialogStyle: 'one' })
  }

  printLog(text: string, { logType = VLLogType.debug }: { logType?: VLLogType } = {}): void {
    VLLog.printLogWithTag(`${VLObject.objectClassName(this)}: ${text}`, logType)
  }

  /**
   * Leaves the screen, once. With `pageNames` it goes back to the nearest screen of one of these names, and with
   * `inluded` past it. The first screen always stays.
   */
  vlPop({
    pageNames = [],
    inluded = false,
  }: {
    pageNames?: readonly string[]
    inluded?: boolean
  } = {}): void {
    if (!this.mounted) return
    const { navigator, route } = this.context
    // While it moves out, a second call would take the screen below.
    if (route?.isActive === false) return
    if (pageNames.length === 0) {
      navigator.pop()
      return
    }
    const test = this.isNamed(pageNames)
    let found = false
    navigator.popUntil(route => {
      found = test(route)
      return found
    })
    if (inluded && found) navigator.pop()
  }

  /** Shows the route and takes away those below it, down to the first that has one of the names. */
  vlPushAndRemoveUntil(route: Route, pageNames: readonly string[]): void {
    void this.context.navigator.pushAndRemoveUntil(route, this.isNamed(pageNames))
  }

  override dispose(): void {
    this.cancelStreamSubscriptions()
    VLLog.d('BaseWidget', `${VLObject.objectClassName(this)}: Lifecycle - dispose`)
    this.removeOverlayEntry()
    super.dispose()
  }

  private isNamed(pageNames: readonly string[]) {
    return ({ settings }: Route) => {
      this.printLog(`Navigator.popUntil => route.settings.name: ${settings.name ?? null}`)
      return pageNames.includes(settings.name ?? '')
    }
  }
}
