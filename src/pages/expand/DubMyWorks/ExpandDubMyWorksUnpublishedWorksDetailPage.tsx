import type { ReactNode } from 'react'
import { EventNotification } from '@/common/events/EventNotification.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { changeWorks } from '../changeWorks.ts'
import { placesOfWorks } from '../dubDestinations.ts'
import type { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { openMaterial } from '../openMaterial.ts'
import { FilmFooter, FooterButton } from '../video/FilmFooter.tsx'
import { ExpandDubMyWorksPublishedWorksDetailPage } from './ExpandDubMyWorksPublishedWorksDetailPage.tsx'
import { MyWorkPage, MyWorkState } from './MyWorkState.tsx'

/** A dub that only its maker sees, and can publish. */
export class ExpandDubMyWorksUnpublishedWorksDetailPage extends MyWorkPage {
  createState() {
    return new _ExpandDubMyWorksUnpublishedWorksDetailPageState()
  }
}

class _ExpandDubMyWorksUnpublishedWorksDetailPageState extends MyWorkState<ExpandDubMyWorksUnpublishedWorksDetailPage> {
  protected override readonly pageName = PageName.onlySaveWork
  /** Or has done so. */
  private _isPublishing = false

  private readonly listen = () => {
    const { material } = this
    const { moduleKey, locked } = this.widget
    if (!material) return this.toast('视频数据异常，请刷新页面后再重试~')
    void openMaterial(this.context, material, { moduleKey, locked })
  }

  private async _requestPublishWorksList(works: readonly ExpandDubWorksModel[]): Promise<boolean> {
    try {
      await changeWorks(this, 'batchPublish', works)
      return true
    } catch (error) {
      this.tellFailure(error)
      return false
    }
  }

  private readonly publish = async () => {
    if (this._isPublishing) return
    this._isPublishing = true
    const { moduleKey, work, locked } = this.widget
    this._isPublishing = await this._requestPublishWorksList([work])
    if (!this._isPublishing) return
    if (this.mounted) {
      this.toast('成功发布作品')
      const page = new ExpandDubMyWorksPublishedWorksDetailPage(moduleKey, work, locked)
      this.vlPushAndRemoveUntil(page.vlPushedRoute, placesOfWorks)
    }
    const news = { worksId: work.id, materialId: this._worksDetailModel.materialId }
    new EventNotification('DubVideo.PublishedWorks', news).fireEvent()
  }

  protected _footerWidget(): ReactNode {
    return (
      <FilmFooter>
        {this.shareIcon}
        <FooterButton text="听原声" look="plain" onTap={this.listen} />
        <FooterButton text="发布作品" onTap={() => void this.publish()} />
      </FilmFooter>
    )
  }

  override widgetOfContent(): ReactNode {
    return this.summary()
  }
}
