import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { ModuleKey } from './ModuleKey.ts'

/** Remembers the feature of the screen that started last, for the report of a crash. */
export class ModuleKeyManager {
  static readonly shared = new ModuleKeyManager()

  private current: ModuleKey | null = null

  get currentModule(): ModuleKey | null {
    return this.current
  }

  startModule(key: ModuleKey): void {
    this.change(key)
  }

  /** Does nothing when another screen has started meanwhile. */
  endModule(key: ModuleKey): void {
    if (this.current === key) this.change(null)
  }

  private change(key: ModuleKey | null) {
    this.current = key
    VLLog.d('ModuleKeyManager', `currentModule: ${key?.value ?? null}`)
  }
}
