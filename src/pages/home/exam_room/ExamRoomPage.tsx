import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { showReloadDialog } from '@/common/utils/dialog/showReloadDialog.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { PageErrorView, type PageErrorViewState } from '@/common/widgets/PageErrorView.tsx'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import { BindExamNumber } from './BindExamNumber.tsx'
import type { ExamRoomDataDetails } from './ExamRoomDataDetails.ts'
import { ExamRoomItem } from './ExamRoomItem.tsx'
import { ExamRoomModel } from './ExamRoomModel.ts'
import { hasExamNumber } from './hasExamNumber.ts'

/** The exams that the pupil has sat in the school's computer room. */
export class ExamRoomPage extends AppWidget {
  createState() {
    return new ExamRoomPageState()
  }
}

class ExamRoomPageState extends PagedListState<ExamRoomPage, ExamRoomDataDetails> {
  protected readonly emptyText = '暂无机房考试记录'
  protected override readonly tellsEnd = 'after pull-up'
  private readonly errorViewKey = new GlobalKey<PageErrorViewState>()

  /** A number that was just bound has its own exams. */
  protected override get owner(): string {
    const { id, examineNum } = UserData.loggedUserData ?? {}
    return `${id} ${examineNum}`
  }

  protected async fetchPage(page: number): Promise<readonly (ExamRoomDataDetails | null)[]> {
    const data = { studentId: UserData.loggedUserData?.id ?? '', pageSize: 10, page }
    const path = '/apiv2/student/exam/findExamListV2'
    const task = new VLDioRequestTask({ path, data, showLoading: false })
    const reply = await this.postTask(task, { returnSuccessOnly: true })
    return ExamRoomModel.fromJson(reply.data).pageContents ?? []
  }

  override build(): ReactNode {
    return hasExamNumber() ? super.build() : new BindExamNumber().toElement()
  }

  override widgetOfEmpty(): ReactNode {
    return <EmptyView text={this.emptyText} />
  }

  override widgetOfLoadError(): ReactNode {
    return new PageErrorView(() => void this._reload(), { key: this.errorViewKey }).toElement()
  }

  protected card(exam: ExamRoomDataDetails) {
    return <ExamRoomItem exam={exam} />
  }

  /** The pupil tries again after a failure. */
  private async _reload() {
    this.errorViewKey.currentState?.startLoading()
    const isLoaded = await GlobalLoading.during(this.refresh({ tellsFailure: false }))
    this.errorViewKey.currentState?.stopLoading()
    if (!isLoaded && this.mounted) showReloadDialog(this.context, () => void this._reload())
  }
}
