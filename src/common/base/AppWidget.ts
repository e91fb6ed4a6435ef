import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import type { WidgetOptions } from '@/toolkit/Widget.tsx'

export interface AppWidgetOptions extends WidgetOptions {
  /** The feature area that the screen belongs to; `undefined` when it belongs to none. */
  moduleKey?: ModuleKey
}

/** What every screen of the module derives from. */
export abstract class AppWidget extends BaseWidget {
  readonly moduleKey: ModuleKey

  constructor({ moduleKey = ModuleKey.undefined, ...options }: AppWidgetOptions = {}) {
    super(options)
    this.moduleKey = moduleKey
  }
}
