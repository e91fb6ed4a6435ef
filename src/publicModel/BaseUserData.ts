import type { BaseUserRecord } from '@/plugins/base_kit/base/context/UserContext.ts'

/** What every request says of the logged-in user. */
export abstract class BaseUserData implements BaseUserRecord {
  /** The token of the session. */
  sessionId: string | null = null
  schoolId: string | null = null

  constructor(readonly id: string) {}
}
