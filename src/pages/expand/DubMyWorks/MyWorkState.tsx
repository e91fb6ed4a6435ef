import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { isStillLocked } from '../dubModule.ts'
import { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { DubSummary } from '../video/DubSummary.tsx'
import { DubWorkState } from '../video/DubWorkState.tsx'
import { FooterIcon } from '../video/FilmFooter.tsx'
import { FilmPage } from '../video/FilmPage.tsx'

/** Shows one dub that a pupil has saved. */
export abstract class MyWorkPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    /** That of the opener's list, which takes over what the pupil says to it. */
    readonly work: ExpandDubWorksModel,
    /** The pupil may not dub the film. */
    private readonly _wasLocked = false,
  ) {
    super({ moduleKey })
  }

  get locked(): boolean {
    return isStillLocked(this._wasLocked)
  }
}

/** What the pages of published and unpublished dubs have in common. */
export abstract class MyWorkState<W extends MyWorkPage> extends DubWorkState<W> {
  private loadedWork: ExpandDubWorksModel | null = null

  /** The work as the server has told of it last, or until then as the opener knows it. */
  protected get _worksDetailModel(): ExpandDubWorksModel {
    return this.loadedWork ?? this.widget.work
  }

  protected async load(): Promise<void> {
    await this._requestWorksDetail()
    await this.loadDub(this._worksDetailModel)
  }

  protected async _requestWorksDetail(): Promise<void> {
    const studentId = UserData.loggedUserData?.id
    const data = {
      worksId: this._worksDetailModel.id,
      ...(VLString.isNotEmpty(studentId) ? { studentId } : {}),
    }
    const path = '/apiv2/student/dubWorks/getDetailById'
    const reply = await this.postTask(new VLDioRequestTask({ path, data }))
    const work = reply.isSuccess ? ExpandDubWorksModel.fromJson(reply.data) : null
    if (!work) throw new Error('The server refuses the work')
    this.setState(() => {
      this.loadedWork = work
    })
  }

  private readonly openDetails = () => {
    const { material, videoItem } = this
    if (!material || !videoItem) return this.toast('配音视频数据异常')
    const { headPhotoUrl = null, studentId } = this._worksDetailModel
    const speaker = {
      headPhotoUrl: headPhotoUrl ?? this.widget.work.headPhotoUrl,
      isSelf: studentId !== null && studentId === UserData.loggedUserData?.id,
    }
    void openScreen(this.context, async () => {
      const { ExpandDubVideoReviewSentenceDetailPage: Page } = await import(
        '../ExpandDubVideoDetail/ExpandDubVideoReviewSentenceDetailPage.tsx'
      )
      return new Page(this.widget.moduleKey, material, videoItem, speaker)
    })
  }

  private readonly share = () => {
    const { work } = this.widget
    const link = work.shareURL(UserData.loggedUserData?.id)
    ShareUtil.share(this.context, '分享趣味配音作品', work.materialName ?? '趣味配音', link)
  }

  protected readonly shareIcon: ReactNode = (
    <FooterIcon icon="assets/images/public/icon_分享_black_01.png" label="分享" onTap={this.share} />
  )

  protected summary(more: { time?: string | null; children?: ReactNode } = {}): ReactNode {
    const { studentName: name, headPhotoUrl: head } = this._worksDetailModel
    return (
      <DubSummary
        pupil={{ name, head }}
        title={this.material?.title ?? this.widget.work.materialName ?? ''}
        scores={this.sentences && this.scores}
        onTapDetails={this.openDetails}
        {...more}
      />
    )
  }

  protected abstract _footerWidget(): ReactNode

  override build(): ReactNode {
    return (
      <FilmPage
        film={this._playerWidget?.toElement()}
        onBack={this._isPlaying ? null : () => this.vlPop()}
        footer={this._footerWidget()}
      >
        {this.vlRefresher(this.widgetOfContent())}
      </FilmPage>
    )
  }
}
