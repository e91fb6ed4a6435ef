export class VLDateTime {
  static getNowDateMs(): number {
    return Date.now()
  }
}
