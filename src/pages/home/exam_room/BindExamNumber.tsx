import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { openHostPage } from '@/common/utils/openHostPage.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'

/** Stands in place of the exams of a pupil whose exam number is not known. The host has the page for it. */
export class BindExamNumber extends AppWidget {
  createState() {
    return new BindExamNumberState()
  }
}

class BindExamNumberState extends AppWidgetState<BindExamNumber> {
  override build() {
    return (
      <EmptyView
        picture="assets/images/未加入班级.png"
        text="绑定考号之后才可以查看机房考试成绩哦~"
        wayOn={{ button: '立即绑定', onTap: () => this._bind() }}
      />
    )
  }

  private _bind() {
    if (!this.isNotLoggedInAndShowMessage(this.context)) void openHostPage(this.context, 'exam.bindNum')
  }
}
