import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { VideoPlayFillPage } from '@/common/widgets/video/VideoPlayFillPage.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './FeedbackListPage.module.css'
import { FeedbackSubmitPage } from './FeedbackSubmitPage.tsx'
import type { FeedbackModel } from './model/FeedbackModel.ts'
import type { FeedbackRemoteMedia } from './utils/FeedbackMediaUtils.ts'
import { feedbacksTask, readFeedbacks } from './utils/FeedbackSender.ts'
import { FeedbackCard } from './widgets/FeedbackCard.tsx'
import { FeedbackImageGalleryPage } from './widgets/FeedbackImageGalleryPage.tsx'

/** What the pupil has told customer service, with the answers. */
export class FeedbackListPage extends AppWidget {
  createState() {
    return new _FeedbackListPageState()
  }
}

class _FeedbackListPageState extends PagedListState<FeedbackListPage, FeedbackModel> {
  protected override readonly tellsFailedPage = true
  protected readonly emptyText = '暂无反馈记录'
  protected override readonly gap = 14

  protected async fetchPage(page: number) {
    const task = feedbacksTask(page, this.pageSize, { showLoading: false })
    return readFeedbacks((await this.postTask(task, { returnSuccessOnly: true })).data)
  }

  private readonly _toSubmitPage = async () => {
    const isSent = await new FeedbackSubmitPage().beingPush(this.context)
    if (isSent === true) this.refreshController.requestRefresh()
  }

  private _confirmDelete(feedback: FeedbackModel) {
    this.showMessageDialog('您确定要删除该条反馈信息吗？', {
      confirmCallback: () => void this._deleteFeedback(feedback),
    })
  }

  private async _deleteFeedback(feedback: FeedbackModel) {
    if (!VLString.isNotEmpty(feedback.id)) return this.toast('反馈消息删除失败(Id为空)')
    const data = { feedbackId: feedback.id, userId: this.owner ?? '' }
    try {
      const path = '/apiv2/student/user/removeFeedback'
      await this.postTask(new VLDioRequestTask({ path, data }), { returnSuccessOnly: true })
      if (!this.mounted) return
      this.takeOut(feedback)
      this.toast('删除成功')
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _open({ type, url }: FeedbackRemoteMedia, group: readonly FeedbackRemoteMedia[]) {
    if (type === 'video') {
      void new VideoPlayFillPage(url, 'network', { autoPlay: true }).beingPush(this.context)
      return
    }
    const pictures = group.filter(each => each.type === 'image').map(each => each.url)
    void new FeedbackImageGalleryPage(pictures, pictures.indexOf(url)).beingPush(this.context)
  }

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '在线反馈' })}
        bottomBar={
          <footer className={styles.footer}>
            <AppCommonButton text="添加反馈" onTap={() => void this._toSubmitPage()} />
          </footer>
        }
        background={0xfff6f6f9}
      >
        {super.build()}
      </Scaffold>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return <p className={styles.empty}>{this.emptyText}</p>
  }

  protected card(feedback: FeedbackModel): ReactNode {
    return (
      <FeedbackCard
        feedback={feedback}
        onDelete={() => this._confirmDelete(feedback)}
        onOpen={(medium, group) => this._open(medium, group)}
      />
    )
  }
}
