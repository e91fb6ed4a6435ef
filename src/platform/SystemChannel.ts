import { MethodChannel } from './MethodChannel.ts'

interface SystemHandlers {
  /** The system's back button or gesture. False when the module has nothing left to close. */
  back(): Promise<boolean>
  /** {left, top, right, bottom} in logical pixels. */
  safeArea(area: unknown): void
}

/** What the phone's own buttons and bars tell the module. */
export function listenToSystem(handlers: SystemHandlers): void {
  new MethodChannel('velmoStudent.System').setMethodCallHandler((method, args) => {
    if (method === 'back') return handlers.back()
    if (method === 'safeArea') handlers.safeArea(args)
    return null
  })
}
