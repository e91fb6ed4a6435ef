import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { HomeTasks } from './HomeTasks.tsx'
import { ExamOnlineCard } from './task/exam/ExamOnlineCard.tsx'
import type { ExamOnlineData } from './task/exam/ExamOnlineData.ts'
import { OpenedExam } from './task/exam/OpenedExam.ts'
import { NoClassTasks } from './task/NoClassTasks.tsx'

/** The first online mock exams, on the home tab, which loads them anew after an exam. */
export class HomeExamOnlineWidget extends AppWidget {
  constructor(readonly exams: readonly ExamOnlineData[] | null) {
    super()
  }

  createState() {
    return new HomeExamOnlineWidgetState()
  }
}

class HomeExamOnlineWidgetState extends AppWidgetState<HomeExamOnlineWidget> {
  private readonly _opened = new OpenedExam()

  override initState(): void {
    super.initState()
    this._opened.listen(this)
  }

  override build() {
    const cards = this.widget.exams?.map(exam => (
      <ExamOnlineCard key={exam.id} exam={exam} onTap={() => void this._opened.open(this.context, exam)} />
    ))
    return <HomeTasks cards={cards ?? null} empty={new NoClassTasks('暂无模考').toElement()} />
  }
}
