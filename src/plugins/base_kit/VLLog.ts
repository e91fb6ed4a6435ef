import { maskSecrets } from './base/context/maskSecrets.ts'
import { WireEnum } from './base/utils/WireEnum.ts'
import { FlutterVLBaseMCPlugin } from './FlutterVLBaseMCPlugin.ts'

/** A log level with the letter that the host gets. */
export class VLLogType extends WireEnum<string> {
  static readonly debug = new VLLogType('D', 'debug')
  static readonly info = new VLLogType('I', 'info')
  static readonly warning = new VLLogType('W', 'warning')
  static readonly error = new VLLogType('E', 'error')
}

/** Lines of a fresh trace above the code that logged: `_getStackTrace` and the operation of `VLLog`. */
const callerLine = 2

function textOf(value: unknown): string {
  if (typeof value !== 'object' || value === null || value instanceof Error) return String(value)
  try {
    return JSON.stringify(value)
  } catch {
    return String(value)
  }
}

/** Hands log lines to the host, without the pupil's credentials. Never fails its caller and never waits. */
export class VLLog {
  static d(tag: string, value: unknown): void {
    VLLog._printLog(tag, textOf(value), VLLog._callerOf(VLLog._getStackTrace()), VLLogType.debug)
  }

  static i(tag: string, value: unknown): void {
    VLLog._printLog(tag, textOf(value), VLLog._callerOf(VLLog._getStackTrace()), VLLogType.info)
  }

  static w(tag: string, text: string): void {
    VLLog._printLog(tag, text, VLLog._callerOf(VLLog._getStackTrace()), VLLogType.warning)
  }

  static e(tag: string, text: string): void {
    VLLog._printLog(tag, text, VLLog._callerOf(VLLog._getStackTrace()), VLLogType.error)
  }

  static printLog(text: string, { logType = VLLogType.debug }: { logType?: VLLogType } = {}): void {
    VLLog._printLog('flutter', text, VLLog._callerOf(VLLog._getStackTrace()), logType)
  }

  static printLogWithTag(text: string, logType: VLLogType): void {
    VLLog._printLog('page-route', text, VLLog._callerOf(VLLog._getStackTrace()), logType)
  }

  static traceStacks(text: string | null, trace: string): void {
    VLLog._printLog(
      'ExpandDubHomeworkAnswerDetailPage',
      text ?? '',
      VLLog._parseStackTrace(maskSecrets(trace), 15),
      VLLogType.error,
    )
  }

  private static _printLog(tag: string, text: string, position: string, logType: VLLogType) {
    FlutterVLBaseMCPlugin.shared.sendLog(tag, maskSecrets(text), position, logType.value)
  }

  private static _callerOf(trace: string): string {
    return VLLog._parseStackTrace(trace, 1, { start: callerLine }).trim()
  }

  /** One line a frame, the innermost first. */
  private static _getStackTrace(): string {
    // Some engines begin the text with the error itself, others with the first frame.
    return (new Error('trace').stack ?? '').replace(/^Error: trace\n/, '')
  }

  /** Lines of the trace from `start` on; a count of -1 takes all. */
  private static _parseStackTrace(trace: string, count: number, { start = 0 } = {}): string {
    return trace
      .split('\n')
      .slice(start, count === -1 ? undefined : start + count)
      .join('\n')
  }
}
