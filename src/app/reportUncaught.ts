import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

const tag = 'FlutterGlobalError'

const stackOf = (error: unknown) => (error instanceof Error ? (error.stack ?? null) : null)

/** A host that refuses a crash report must not cause the next one. */
const report = (error: unknown) => {
  VLMethodChannel.shared.reportCrashError(error, stackOf(error)).catch(() => {})
}

/** An error that a view threw while it was drawn. */
export function reportViewError(error: unknown): void {
  VLLog.e(tag, `view error:${error}`)
  report(error)
}

function reportUncaught(error: unknown) {
  VLLog.e(tag, `flutter error:${error}\n${stackOf(error)}`)
  report(error)
}

/** From here on every error that nobody catches is logged and reported, and the module goes on. */
export function guardModule(): void {
  window.addEventListener('error', event => {
    // Browsers say so when a view takes its size a frame later. Nothing has failed.
    if (!event.message?.startsWith('ResizeObserver loop')) reportUncaught(event.error ?? event.message)
  })
  window.addEventListener('unhandledrejection', event => reportUncaught(event.reason))
}
