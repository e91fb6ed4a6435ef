import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ExamOnlinePage } from './ExamOnlinePage.tsx'

/** All online mock exams on a page of their own. */
export class AllExamOnlinePage extends AppWidget {
  createState() {
    return new AllExamOnlinePageState()
  }
}

class AllExamOnlinePageState extends AppWidgetStateRouteAware<AllExamOnlinePage> {
  protected override readonly pageName = PageName.moreExam

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '线上模考' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {new ExamOnlinePage().toElement()}
      </Scaffold>
    )
  }
}
