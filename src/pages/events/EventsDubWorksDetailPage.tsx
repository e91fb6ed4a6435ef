import type { ReactNode } from 'react'
import { DubWorkState } from '@/pages/expand/video/DubWorkState.tsx'
import { FilmPage } from '@/pages/expand/video/FilmPage.tsx'
import { EntryPage } from './EntryPage.ts'
import { EntryWork } from './EntryWork.tsx'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import type { EventsWorksModel } from './models/EventsWorksModel.ts'
import { requestEntryFilm } from './requestEntryMaterial.ts'
import { DubAnswer } from './widgets/EntryAnswer.tsx'

/** A dub that a pupil has entered for an event. */
export class EventsDubWorksDetailPage extends EntryPage {
  createState() {
    return new EventsDubWorksDetailPageState()
  }
}

export class EventsDubWorksDetailPageState extends EntryWork(DubWorkState)<EventsDubWorksDetailPage> {
  protected readonly words = {
    action: '配音',
    ownTitle: '我的全部作品',
    share: '分享趣味配音作品',
    name: '趣味配音',
    cannotShare: '配音素材缺失，无法分享',
  }

  protected get materialId(): string | null {
    return this.material?.materialId ?? null
  }

  protected async loadMaterial(work: EventsWorksModel): Promise<void> {
    await this.loadDub(work)
    const { material } = this
    if (!material) return
    work.materialName = material.title
    work.materialMsg = material.description
  }

  protected override fetchMaterial(materialId: string) {
    return requestEntryFilm(this, materialId, 1)
  }

  protected pageOf(work: EventsWorksModel) {
    return new EventsDubWorksDetailPage(this.widget.moduleKey, this.widget.eventTask, work)
  }

  protected toRecording(eventTask: EventsTaskModel): void {
    this.openRecording({ locked: false, eventTask })
  }

  protected _answerContent(): ReactNode {
    return this.sentences && <DubAnswer sentences={this.sentences} />
  }

  override build(): ReactNode {
    return (
      <FilmPage
        film={this._playerWidget?.toElement()}
        onBack={() => this.vlPop()}
        footer={this._footerWidget()}
      >
        {this.vlRefresher(this.widgetOfContent())}
      </FilmPage>
    )
  }
}
