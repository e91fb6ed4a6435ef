import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { homeRequests } from '../../homeRequests.ts'
import { TaskListState } from '../TaskListState.tsx'
import { ExamOnlineCard } from './ExamOnlineCard.tsx'
import type { ExamOnlineData } from './ExamOnlineData.ts'
import { ExamOnlineModel } from './ExamOnlineModel.ts'
import { OpenedExam } from './OpenedExam.ts'

/** The pupil's online mock exams. */
export class ExamOnlinePage extends AppWidget {
  createState() {
    return new ExamOnlinePageState()
  }
}

class ExamOnlinePageState extends TaskListState<ExamOnlinePage, ExamOnlineData> {
  protected readonly emptyText = '暂无模考'
  private readonly _opened = new OpenedExam()

  override initState(): void {
    super.initState()
    this._opened.listen(this)
    vlAddEventBusListen(this, FinishExam, 'exam', () => void this.load())
  }

  protected async fetchTasks(pupil: UserData) {
    const model = ExamOnlineModel.fromJson(await this.fetchData(homeRequests.exams(pupil)))
    if (model.isRemove === '1') UserData.leaveClass(pupil)
    return model.itemList
  }

  protected card(exam: ExamOnlineData) {
    return <ExamOnlineCard exam={exam} onTap={() => void this._opened.open(this.context, exam)} />
  }
}
