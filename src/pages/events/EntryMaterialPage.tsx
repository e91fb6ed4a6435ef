import type { ReactNode } from 'react'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './EntryMaterialPage.module.css'
import { EventDataState } from './EventDataState.ts'
import { EventPage } from './EventPage.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { openWork } from './openWork.ts'
import { requestMaterials } from './requestMaterials.ts'
import { DubbingItem, EntryReadingItem } from './widgets/EntryMaterialItems.tsx'
import { EventFrame } from './widgets/EventFrame.tsx'

/** What pupils can read or dub for an event. */
export class EntryMaterialPage extends EventPage {
  createState() {
    return new _EntryMaterialPageState()
  }
}

type Material = ExpandDubVideoMaterialModel | ReadingData

class _EntryMaterialPageState extends EventDataState<EntryMaterialPage> {
  private _dubMaterials: ExpandDubVideoMaterialModel[] = []
  private _readingMaterials: ReadingData[] = []

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, EventsWorksUpdatedEventNotification, 'WorksUpdate', news => {
      if (news.isSubmitted) this._noteEntry(news)
    })
  }

  /** The pupil has entered something with one of the materials. */
  private _noteEntry({ eventTask, materialId, worksModel }: EventsWorksUpdatedEventNotification) {
    if (eventTask.id !== this.widget.eventTask.id || materialId === null) return
    const materials: Material[] = eventTask.isReading ? this._readingMaterials : this._dubMaterials
    const material = materials.find(({ id }) => id === materialId)
    if (!material) return
    this.setState(() => {
      if (!VLString.isNotEmpty(material.activityWorksId))
        material.studentCount = (material.studentCount ?? 0) + 1
      material.activityWorksId = worksModel.id
    })
  }

  protected async _requestData({ id: userId }: UserData): Promise<() => boolean> {
    const { dubs, readings } = await requestMaterials(this, this.widget.eventTask.id, userId)
    return () => {
      this._dubMaterials = dubs
      this._readingMaterials = readings
      return this._dubMaterials.length + this._readingMaterials.length > 0
    }
  }

  private _entryDubVideo(material: ExpandDubVideoMaterialModel, { allowReview = true } = {}) {
    if (this._reviewsOrRefuses(material, allowReview)) return
    const { moduleKey, eventTask } = this.widget
    void openScreen(this.context, async () => {
      const { EventsDubDetailPage } = await import('./EventsDubDetailPage.tsx')
      return new EventsDubDetailPage(moduleKey, eventTask, material, this._dubMaterials)
    })
  }

  private _entryReading(material: ReadingData, { allowReview = true } = {}) {
    if (this._reviewsOrRefuses(material, allowReview)) return
    const { moduleKey, eventTask } = this.widget
    void openScreen(this.context, async () => {
      const { EventsReadingDetailPage } = await import('./EventsReadingDetailPage.tsx')
      return new EventsReadingDetailPage(moduleKey, eventTask, material, this._readingMaterials)
    })
  }

  /** Who has entered something sees that first; who may not enter is told why. */
  private _reviewsOrRefuses({ activityWorksId }: Material, allowReview: boolean): boolean {
    const { moduleKey, eventTask } = this.widget
    if (!allowReview || !VLString.isNotEmpty(activityWorksId)) return eventTask.refusesEntry()
    openWork(this.context, moduleKey, eventTask, new EventsWorksModel(activityWorksId))
    return true
  }

  override build(): ReactNode {
    return (
      <EventFrame title="参赛素材" onBack={() => this.vlPop()}>
        {super.build()}
      </EventFrame>
    )
  }

  override widgetOfContent(): ReactNode {
    const { _dubMaterials: dubs, _readingMaterials: readings } = this
    const itemOf = (index: number) => {
      const dub = dubs[index]
      const reading = readings[index]
      if (dub) {
        return (
          <DubbingItem
            material={dub}
            onTap={() => this._entryDubVideo(dub, { allowReview: false })}
            onTapButton={() => this._entryDubVideo(dub)}
          />
        )
      }
      return (
        reading && (
          <EntryReadingItem
            material={reading}
            onTap={() => this._entryReading(reading, { allowReview: false })}
            onTapButton={() => this._entryReading(reading)}
          />
        )
      )
    }
    return (
      <div className={styles.list}>
        <ListView
          itemCount={dubs.length || readings.length}
          gap={ScaleEdgeInset.vlSetWidth(15)}
          itemBuilder={itemOf}
        />
      </div>
    )
  }
}
