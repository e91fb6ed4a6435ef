import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { NoTasks } from '../task/NoTasks.tsx'

/** Stands in place of the exams of a pupil whose exam number is not known. The host has the page for it. */
export class BindExamNumber extends AppWidget {
  createState() {
    return new BindExamNumberState()
  }
}

class BindExamNumberState extends AppWidgetState<BindExamNumber> {
  override build() {
    return (
      <NoTasks
        picture="assets/images/未加入班级.png"
        text="绑定考号之后才可以查看机房考试成绩哦~"
        wayOn={{ button: '立即绑定', onTap: () => void this._bind() }}
      />
    )
  }

  private async _bind() {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    const { error } = await VLMethodChannel.shared.nativePage('exam.bindNum')
    if (error) this.showMessageDialogSingle(error.detailMessage)
  }
}
