import type { VLAppHost } from './VLAppHost.ts'

interface NetConfigFields {
  appHost: VLAppHost
  userId?: string | null
  schoolId?: string | null
  sessionId?: string | null
  /** Runs when the server says that the session has ended. */
  onSessionEnded?: () => void
}

/** What every request reads: the environment and the pupil. Replaced as a whole, never changed. */
export class NetConfigData {
  readonly appHost: VLAppHost
  readonly userId: string | null
  readonly schoolId: string | null
  readonly sessionId: string | null
  readonly onSessionEnded: () => void

  constructor({
    appHost,
    userId = null,
    schoolId = null,
    sessionId = null,
    onSessionEnded = () => {},
  }: NetConfigFields) {
    this.appHost = appHost
    this.userId = userId
    this.schoolId = schoolId
    this.sessionId = sessionId
    this.onSessionEnded = onSessionEnded
  }

  get getHost(): string {
    return this.appHost.host
  }

  get commonHost(): string {
    return this.appHost.commonHost
  }
}
