import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ExamRoomPage } from './ExamRoomPage.tsx'

/** All exams in the computer room on a page of their own. */
export class AllExamRoomPage extends AppWidget {
  createState() {
    return new AllExamRoomPageState()
  }
}

class AllExamRoomPageState extends AppWidgetStateRouteAware<AllExamRoomPage> {
  protected override readonly pageName = PageName.moreExamRoom

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '机房考试' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {new ExamRoomPage().toElement()}
      </Scaffold>
    )
  }
}
