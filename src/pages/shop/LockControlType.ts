/** Whether a module is open to the pupil, and if not, why. */
export class LockControlType {
  static readonly logOut = new LockControlType('logOut')
  static readonly voucherEmpty = new LockControlType('voucherEmpty')
  static readonly voucherExpired = new LockControlType('voucherExpired')
  static readonly locked = new LockControlType('locked')
  static readonly notLocked = new LockControlType('notLocked')

  private constructor(readonly name: string) {}

  get isLocked(): boolean {
    return this !== LockControlType.notLocked
  }
}
