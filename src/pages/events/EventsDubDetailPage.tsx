import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { dubDestinations } from '@/pages/expand/dubDestinations.ts'
import { DubMaterialIntroduction } from '@/pages/expand/ExpandDubVideoDetail/widgets/DubMaterialIntroduction.tsx'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { DubMaterialState } from '@/pages/expand/video/DubMaterialState.tsx'
import { EventPage } from './EventPage.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { requestEntryFilm } from './requestEntryMaterial.ts'
import { EntryFooter } from './widgets/EntryFooter.tsx'
import { MaterialRankings } from './widgets/MaterialRankings.tsx'
import { MaterialStrip } from './widgets/MaterialStrip.tsx'

/** A film to dub for an event, with what others have made of it. */
export class EventsDubDetailPage extends EventPage {
  constructor(
    moduleKey: ModuleKey,
    eventTask: EventsTaskModel,
    readonly material: ExpandDubVideoMaterialModel,
    /** All of the event. */
    readonly materialList: readonly ExpandDubVideoMaterialModel[],
  ) {
    super(moduleKey, eventTask)
  }

  createState() {
    const { moduleKey, eventTask, material } = this
    return new EventsDubDetailPageState(new MaterialRankings(moduleKey, eventTask, material.materialId))
  }
}

export class EventsDubDetailPageState extends DubMaterialState<EventsDubDetailPage> {
  protected override readonly pageName = PageName.events

  constructor(private readonly _rankings: MaterialRankings) {
    super()
  }

  protected get givenMaterial(): ExpandDubVideoMaterialModel {
    return this.widget.material
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    void this._rankings.state?._loadDatasOfRankingList()
    await this._requestVideoMaterialDetail()
    controller.refreshCompleted()
  }

  protected fetchMaterial(materialId: string) {
    return requestEntryFilm(this, materialId, 2)
  }

  private readonly _start = () => {
    if (this.widget.eventTask.refusesEntry() || this.isNotLoggedInAndShowMessage(this.context)) return
    void this.startDubbing()
  }

  protected openRecording(material: ExpandDubVideoMaterialModel, videoItem: VLPlayVideoItem): void {
    const { moduleKey, eventTask } = this.widget
    const dub = { moduleKey, materialModel: material, videoItem, locked: false, task: null, eventTask }
    void openScreen(this.context, dubDestinations.recording(dub))
  }

  private readonly _change = (material: ExpandDubVideoMaterialModel) => {
    const { moduleKey, eventTask, materialList } = this.widget
    if (material.materialId === this.widget.material.materialId) {
      return this.toast('该视频与当前视频为同一视频')
    }
    void new EventsDubDetailPage(moduleKey, eventTask, material, materialList).beingPush(this.context)
  }

  override build(): ReactNode {
    return this.filmPage(<EntryFooter text="开始配音" onTap={this._start} />)
  }

  override widgetOfContent(): ReactNode {
    const { material, materialList } = this.widget
    return (
      <>
        <DubMaterialIntroduction material={this._videoMaterialDetail} lines={1} />
        <MaterialStrip
          materials={materialList}
          current={material}
          nameOf={({ title }) => title}
          onTap={this._change}
        />
        {this._rankings.toElement()}
      </>
    )
  }
}
