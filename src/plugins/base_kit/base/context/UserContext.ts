import { type Observable, Subject } from 'rxjs'
import { afterSender } from '@/toolkit/afterSender.ts'
import { VLLog, VLLogType } from '../../VLLog.ts'

/** What the base kit needs of a user record. */
export interface BaseUserRecord {
  readonly id: string
  readonly sessionId: string | null
  /** Two records with one text are the same to everybody who listens. */
  toString(): string
}

/** The logged-in user, and word of every change. */
export class UserContext {
  static readonly shared = new UserContext()

  private readonly changes = new Subject<BaseUserRecord | null>()
  private current: BaseUserRecord | null = null

  /** Each event arrives after the code that caused it has returned. */
  readonly onUserDataChanged: Observable<BaseUserRecord | null> = afterSender(this.changes)

  get userData(): BaseUserRecord | null {
    return this.current
  }

  set userData(user: BaseUserRecord | null) {
    const before = this.current?.toString()
    const text = user?.toString()
    this.current = user
    if (text !== before) this.changes.next(user)
    VLLog.printLog(`AppContext.更新用户数据:\n${text ?? ''}`, { logType: VLLogType.info })
  }

  /** Whether somebody else has logged in since, for whom nothing is that was meant for this user. */
  isAnotherThan(id: string | undefined): boolean {
    return Boolean(id && this.current && this.current.id !== id)
  }

  /** Tells of a change inside the same record. */
  sendUserDataChange(user: BaseUserRecord | null): void {
    this.changes.next(user)
  }
}
