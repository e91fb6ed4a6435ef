import type { Constructor } from '@/toolkit/mixin.ts'

/** Lets one action through and refuses the others that follow within `debounceDuration`. */
export function VLDebounceLimit<T extends Constructor>(Base: T) {
  abstract class DebounceLimit extends Base {
    debounceDuration = 1000
    isDebouncing = false

    /** True when the action must not run. */
    get debounceLimit(): boolean {
      if (this.isDebouncing) return true
      this.isDebouncing = true
      setTimeout(() => {
        this.isDebouncing = false
      }, this.debounceDuration)
      return false
    }
  }
  return DebounceLimit
}
