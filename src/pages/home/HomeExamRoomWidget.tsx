import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { BindExamNumber } from './exam_room/BindExamNumber.tsx'
import type { ExamRoomDataDetails } from './exam_room/ExamRoomDataDetails.ts'
import { ExamRoomItem } from './exam_room/ExamRoomItem.tsx'
import { hasExamNumber } from './exam_room/hasExamNumber.ts'
import { HomeTasks, NoHomeTasks } from './HomeTasks.tsx'

/** The first exams in the computer room, on the home tab. */
export class HomeExamRoomWidget extends AppWidget {
  constructor(readonly examList: readonly ExamRoomDataDetails[] | null) {
    super()
  }

  createState() {
    return new HomeExamRoomWidgetState()
  }
}

class HomeExamRoomWidgetState extends AppWidgetState<HomeExamRoomWidget> {
  override build() {
    if (!hasExamNumber()) return <NoHomeTasks>{new BindExamNumber().toElement()}</NoHomeTasks>
    const cards = this.widget.examList?.map((exam, index) => <ExamRoomItem key={index} exam={exam} />)
    return <HomeTasks cards={cards ?? null} empty={<EmptyView text="暂无机房考试记录" />} />
  }
}
