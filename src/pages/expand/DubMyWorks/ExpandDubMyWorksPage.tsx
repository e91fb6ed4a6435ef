import { AppWidget } from '@/common/base/AppWidget.ts'
import { PagerTabsState } from '@/common/base/PagerTabsState.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ExpandDubMyWorksPublishedListPage } from './ExpandDubMyWorksPublishedListPage.tsx'
import { ExpandDubMyWorksUnpublishedListPage } from './ExpandDubMyWorksUnpublishedListPage.tsx'

/** The dubs that the pupil has saved: those that others see, and those that only the pupil does. */
export class ExpandDubMyWorksPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    /** The pupil may not dub. */
    readonly isLocked = false,
  ) {
    super({ moduleKey })
  }

  createState() {
    return new ExpandDubMyWorksPageState()
  }
}

class ExpandDubMyWorksPageState extends PagerTabsState<ExpandDubMyWorksPage> {
  constructor() {
    super([
      {
        title: '已发布',
        make: ({ moduleKey, isLocked }) => new ExpandDubMyWorksPublishedListPage(moduleKey, isLocked),
      },
      {
        title: '未发布',
        make: ({ moduleKey, isLocked }) => new ExpandDubMyWorksUnpublishedListPage(moduleKey, isLocked),
      },
    ])
  }
}
