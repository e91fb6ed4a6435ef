import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { BindExamNumber } from './BindExamNumber.tsx'
import type { ExamRoomDataDetails } from './ExamRoomDataDetails.ts'
import { ExamRoomItem } from './ExamRoomItem.tsx'
import { HomeTasks, NoHomeTasks } from './HomeTasks.tsx'
import { hasExamNumber } from './hasExamNumber.ts'

/** The first exams in the computer room, on the home tab. */
export class HomeExamRoomWidget extends AppWidget {
  constructor(
    readonly examList: readonly ExamRoomDataDetails[] | null = null,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new HomeExamRoomWidgetState()
  }
}

class HomeExamRoomWidgetState extends AppWidgetState<HomeExamRoomWidget> {
  override build() {
    if (!hasExamNumber()) return <NoHomeTasks>{new BindExamNumber().toElement()}</NoHomeTasks>
    const exams = this.widget.examList ?? []
    const cards = exams.map((exam, index) => <ExamRoomItem key={index} exam={exam} />)
    return <HomeTasks cards={cards} emptyText="暂无机房考试记录" />
  }
}
