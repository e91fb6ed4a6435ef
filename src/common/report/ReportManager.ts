import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import type { PageName } from '@/pages/enum/PageName.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'

/** A bad line may fail now and then: reports begin with this transport error of a run. */
const firstReported = 3

const timeOut = '20000'
const otherFailure = '20900'

/** What the language throws for a fault in the code, unlike what is thrown on purpose. */
const faults = new Set(['Error', 'TypeError', 'RangeError', 'ReferenceError'])

function contentOf(error: unknown): string {
  if (!(error instanceof Error)) return String(error ?? '')
  if (!faults.has(error.name)) return `Exception:  ${error}`
  return `Error:  ${error}${error.stack ? `\n${error.stack}` : ''}`
}

/** Tells the host of events, errors and visited pages. Nobody waits for an answer. */
export class ReportManager {
  private static instance: ReportManager | null = null

  private errorCount = 0
  private lastPath: string | null = null

  static getInstance(): ReportManager {
    ReportManager.instance ??= new ReportManager()
    return ReportManager.instance
  }

  reportEvent(
    moduleKey: string,
    eventKey: string,
    logContent: string,
    options: { pagePath?: string | null; state?: string | null } = {},
  ): void {
    void VLMethodChannel.shared.reportEvent(moduleKey, eventKey, logContent, options)
  }

  handleGeneralError(moduleKey: string, errorCode: string, error: unknown): void {
    void VLMethodChannel.shared.reportError(moduleKey, errorCode, contentOf(error))
  }

  /** For whatever a request threw. A refusal of the server, an error status and a cancel are no reports. */
  handleRequestError(moduleKey: string, error: unknown): void {
    if (error instanceof ApiError) return
    if (!(error instanceof TransportError)) {
      this.handleGeneralError(moduleKey, otherFailure, error)
      return
    }
    this.errorCount += 1
    if (this.errorCount < firstReported || error.kind === 'response' || error.kind === 'cancel') return
    const code = error.isTimeout ? timeOut : otherFailure
    void VLMethodChannel.shared.reportError(moduleKey, code, String(error))
  }

  /** To be called when the server has accepted an answer: the line is good again. */
  resetErrorCount(): void {
    this.errorCount = 0
  }

  reportOralEvaluate(
    moduleKey: string,
    engineType: string,
    reqId: string,
    oralType: string,
    state: string,
  ): void {
    void VLMethodChannel.shared.reportOralEvaluate({ moduleKey, engineType, reqId, oralType, state })
  }

  /** The same page twice in a row is one visit. */
  addPagePath({ value }: PageName): void {
    if (value === this.lastPath) return
    VLLog.i('PageName', value)
    this.lastPath = value
    void VLMethodChannel.shared.addPagePath(value)
  }
}
