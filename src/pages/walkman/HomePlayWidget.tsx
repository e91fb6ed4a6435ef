import type { ReactNode } from 'react'
import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { WalkManCache } from './WalkManCache.ts'

/** The small player that floats over the tabs. */
export class HomePlayWidget extends AppWidget {
  constructor(
    readonly cache: WalkManCache,
    readonly onHide: () => void,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new _HomePlayWidgetState()
  }
}

class _HomePlayWidgetState extends AppWidgetStateNetRequest<HomePlayWidget> {
  widgetOfContent(): ReactNode {
    return this.widget.cache.albumDetailsModel?.name
  }

  override build(): ReactNode {
    return this.widgetOfContent()
  }
}
