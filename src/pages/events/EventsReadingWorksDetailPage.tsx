import type { ReactNode } from 'react'
import { WholeLoadState } from '@/common/base/WholeLoad.ts'
import { FilmPage } from '@/pages/expand/video/FilmPage.tsx'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { EntryPage } from './EntryPage.ts'
import { EntryWork } from './EntryWork.tsx'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import type { EventsWorksModel } from './models/EventsWorksModel.ts'
import { openReading } from './openReading.ts'
import { partScoresOf } from './partScoresOf.ts'
import { requestEntryText } from './requestEntryMaterial.ts'
import { ReadingAnswer } from './widgets/EntryAnswer.tsx'
import type { PartScores } from './widgets/EntryDetails.tsx'
import { EventReadingPlayerWidget } from './widgets/EventReadingPlayerWidget.tsx'

/** A reading that a pupil has entered for an event. */
export class EventsReadingWorksDetailPage extends EntryPage {
  createState() {
    return new EventsReadingWorksDetailPageState()
  }
}

export class EventsReadingWorksDetailPageState extends EntryWork(
  WholeLoadState,
)<EventsReadingWorksDetailPage> {
  private _readingMaterialDetail: ReadingData | null = null
  private _isAnswerAwaited = true
  private _evaluatedItem: OralEvaluatedItemV2 | null = null
  private _paragraphResult: OralEvaluatedItemResultParagraphV2 | null = null

  protected readonly words = {
    action: '朗读',
    ownTitle: '我的作品',
    share: '分享朗读作品',
    name: '朗读活动',
    cannotShare: '朗读素材缺失，无法分享',
  }

  protected get scores(): PartScores {
    return partScoresOf(this._paragraphResult)
  }

  protected get materialId(): string | null {
    return this._readingMaterialDetail?.id ?? null
  }

  protected async loadMaterial(work: EventsWorksModel): Promise<void> {
    const { materialId } = work
    if (!VLString.isNotEmpty(materialId)) return this.toast('数据异常，缺少materialId')
    const material = await requestEntryText(this, materialId, 1)
    if (!material) throw new Error('The server refuses the material')
    work.materialName = material.shortName
    this.setState(() => {
      this._readingMaterialDetail = material
      this._isAnswerAwaited = true
    })
    void this.loadAnswerData(work, material)
  }

  /** What an earlier load has brought stays when this one brings nothing. */
  private async loadAnswerData(work: EventsWorksModel, material: ReadingData) {
    const document = await work.loadAnswerData().catch(() => null)
    const item = document && readItem(document)
    if (!this.mounted || this._readingMaterialDetail !== material) return
    this.setState(() => {
      this._isAnswerAwaited = false
      if (!item) return
      this._evaluatedItem = item
      this._paragraphResult = item.resultOfParagraph
    })
    if (!item) this.tellMissingAnswers()
  }

  protected pageOf(work: EventsWorksModel) {
    return new EventsReadingWorksDetailPage(this.widget.moduleKey, this.widget.eventTask, work)
  }

  protected toRecording(eventTask: EventsTaskModel): void {
    const { moduleKey } = this.widget
    const material = this._readingMaterialDetail
    if (material) openReading(this.context, moduleKey, eventTask, material)
    else this.toast('朗读资源异常！')
  }

  protected _answerContent(): ReactNode {
    const material = this._readingMaterialDetail
    return material && <ReadingAnswer material={material} result={this._paragraphResult} />
  }

  override build(): ReactNode {
    const material = this._readingMaterialDetail
    const { moduleKey } = this.widget
    const player = new EventReadingPlayerWidget({
      moduleKey,
      material,
      text: material?.shortName ?? null,
      audioUrl: this._evaluatedItem?.audioUrl ?? '',
      isLoading: this._isAnswerAwaited,
    })
    return (
      <FilmPage film={player.toElement()} onBack={() => this.vlPop()} footer={this._footerWidget()}>
        {this.vlRefresher(this.widgetOfContent())}
      </FilmPage>
    )
  }
}

function readItem(document: object): OralEvaluatedItemV2 | null {
  try {
    return OralEvaluatedItemV2.fromJson(document)
  } catch {
    return null
  }
}
