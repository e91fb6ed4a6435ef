import { AppWidget } from '@/common/base/AppWidget.ts'
import { PagerTabsState } from '@/common/base/PagerTabsState.tsx'
import { MyCourseListPage } from './MyCourseListPage.tsx'

/** All courses of the pupil: those that run, and those that have ended. */
export class MyCoursePage extends AppWidget {
  createState() {
    return new _MyCoursePageState()
  }
}

class _MyCoursePageState extends PagerTabsState<MyCoursePage> {
  constructor() {
    super([
      { title: '进行中', make: () => new MyCourseListPage(1) },
      { title: '已结束', make: () => new MyCourseListPage(2) },
    ])
  }
}
