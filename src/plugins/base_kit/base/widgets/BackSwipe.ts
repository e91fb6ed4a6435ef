import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { decimalText } from '../utils/decimalText.ts'
import { VLDebounceLimit } from '../utils/VLDebounceLimit.ts'

/** Where a back swipe ends at the least, in logical pixels. */
const endsFrom = 120

const zone = (isSafe: boolean) => (isSafe ? '安全区' : '非安全区')

/** Tells from where a finger goes down and lifts whether it asked to go back. */
export class BackSwipe extends VLDebounceLimit(Object) {
  /** It begins left of this line, in logical pixels. */
  static readonly startsBefore = 10
  override debounceDuration = 500
  private start = 0

  down(position: number): void {
    this.start = position
  }

  /** True for a back swipe, unless another one went through just before. */
  lift(end: number): boolean {
    const { start } = this
    const from = `按下手指位置(${zone(start < BackSwipe.startsBefore)}) => ${decimalText(start)}`
    const to = `手指抬起位置(${zone(end < endsFrom)}) => ${decimalText(end)}`
    VLLog.d('VLWillPopScope', `\n${from}\n${to}`)
    return end > start && start < BackSwipe.startsBefore && end >= endsFrom && !this.debounceLimit
  }
}
