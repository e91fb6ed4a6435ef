import type { BaseUserRecord } from '@/plugins/base_kit/base/context/UserContext.ts'

/** What every kind of logged-in user has. */
export abstract class BaseUserData implements BaseUserRecord {
  /** The token of the session. */
  sessionId: string | null = null

  constructor(readonly id: string) {}
}
