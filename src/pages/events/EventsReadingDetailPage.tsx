import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { FilmPage } from '@/pages/expand/video/FilmPage.tsx'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { EventPage } from './EventPage.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { openReading } from './openReading.ts'
import { requestEntryText } from './requestEntryMaterial.ts'
import { EntryFooter } from './widgets/EntryFooter.tsx'
import { EventReadingPlayerWidget } from './widgets/EventReadingPlayerWidget.tsx'
import { MaterialRankings } from './widgets/MaterialRankings.tsx'
import { MaterialStrip } from './widgets/MaterialStrip.tsx'

/** A text to read for an event, with what others have made of it. */
export class EventsReadingDetailPage extends EventPage {
  constructor(
    moduleKey: ModuleKey,
    eventTask: EventsTaskModel,
    readonly material: ReadingData,
    /** All of the event. */
    readonly materialList: readonly ReadingData[],
  ) {
    super(moduleKey, eventTask)
  }

  createState() {
    const { moduleKey, eventTask, material } = this
    return new EventsReadingDetailPageState(new MaterialRankings(moduleKey, eventTask, material.id ?? ''))
  }
}

export class EventsReadingDetailPageState extends VLRefresher(
  AppWidgetStateNetRequest,
)<EventsReadingDetailPage> {
  protected override readonly pageName = PageName.events
  private _loaded: ReadingData | null = null
  private _isAwaited = true

  constructor(private readonly _rankings: MaterialRankings) {
    super()
  }

  /** What the opener knows of it, until all is there. */
  private get _readingMaterialDetail(): ReadingData {
    return this._loaded ?? this.widget.material
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    void this._rankings.state?._loadDatasOfRankingList()
    await this._requestMaterialDetail()
    controller.refreshCompleted()
  }

  private async _requestMaterialDetail() {
    this._isAwaited = true
    try {
      const material = await requestEntryText(this, this.widget.material.id ?? '', 2)
      this.setState(() => {
        this._loaded = material ?? this._loaded
      })
    } catch (error) {
      this.tellFailure(error)
    }
    this.setState(() => {
      this._isAwaited = false
    })
  }

  private readonly _start = () => {
    const { moduleKey, eventTask } = this.widget
    if (eventTask.refusesEntry() || this.isNotLoggedInAndShowMessage(this.context)) return
    openReading(this.context, moduleKey, eventTask, this._readingMaterialDetail)
  }

  private readonly _change = (material: ReadingData) => {
    const { moduleKey, eventTask, materialList } = this.widget
    if (material.id === this.widget.material.id) return this.toast('该素材与当前素材为同一素材')
    void new EventsReadingDetailPage(moduleKey, eventTask, material, materialList).beingPush(this.context)
  }

  override didDisappear(isPop: boolean): void {
    void VLAudioPlayer.stop()
    super.didDisappear(isPop)
  }

  override build(): ReactNode {
    const { moduleKey } = this.widget
    const player = new EventReadingPlayerWidget({
      moduleKey,
      material: this._readingMaterialDetail,
      isLoading: this._isAwaited,
    })
    return (
      <FilmPage
        film={player.toElement()}
        onBack={() => this.vlPop()}
        footer={<EntryFooter text="开始朗读" onTap={this._start} />}
      >
        {this.vlRefresher(this.widgetOfContent())}
      </FilmPage>
    )
  }

  override widgetOfContent(): ReactNode {
    const { material, materialList } = this.widget
    return (
      <>
        <MaterialStrip
          materials={materialList}
          current={material}
          nameOf={({ shortName }) => shortName}
          onTap={this._change}
        />
        {this._rankings.toElement()}
      </>
    )
  }
}
