import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import type { LipSync } from '@/common/widgets/video/LipSync.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { FilmPage } from '../video/FilmPage.tsx'
import { DubCardsState } from './widgets/DubCardsState.tsx'
import type { ExpandDubVideoRecordingPage_ClipModel as ClipModel } from './widgets/ExpandDubVideoRecordingPage_ClipModel.ts'
import { ExpandDubVideoReviewSentenceDetailPage_ClipWidget as ClipWidget } from './widgets/ExpandDubVideoReviewSentenceDetailPage_ClipWidget.tsx'

interface Speaker {
  headPhotoUrl?: string | null
  /** It is the pupil who is logged in. */
  isSelf?: boolean
}

/** A finished dub sentence by sentence, to hear and not to record. The sentences carry the results. */
export class ExpandDubVideoReviewSentenceDetailPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly materialModel: ExpandDubVideoMaterialModel,
    readonly videoItem: VLPlayVideoItem,
    /** Who is heard. */
    readonly speaker: Speaker,
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new _ExpandDubVideoReviewSentenceDetailPageState()
  }
}

const restoreDelay = 500

class _ExpandDubVideoReviewSentenceDetailPageState extends DubCardsState<ExpandDubVideoReviewSentenceDetailPage> {
  override initState(): void {
    const { materialModel, videoItem, speaker } = this.widget
    // The film, too, plays the open sentence: what is heard is what is lit.
    this.showFilmOfCards(videoItem.copy({ allowFullScreen: false, bottomProgress: false }), {
      onTapControl: () => this._currentReviewSentenceModel?.playOrStopClip?.(),
    })
    this.makeClips(materialModel.sentences, { action: 'playRecordAudio', headPhotoUrl: speaker.headPhotoUrl })
    if (speaker.isSelf) this.later(restoreDelay, () => void this.restore())
    super.initState()
  }

  /** What the phone keeps of the pupil's own takes, for a dub that brings no results. */
  private async restore() {
    if (this.clips.some(({ lastEvaluatedItem }) => lastEvaluatedItem)) return
    for (const { sentence } of this.clips) {
      const result = await sentence.selectAnswerDataOnDataBse('map', sentence.answerKey).catch(() => null)
      if (!result) break
      sentence.oralEvaluateTask?.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', result))
    }
    this.setState()
  }

  override didDisappear(isPop: boolean): void {
    super.didDisappear(isPop)
    ReportManager.getInstance().addPagePath(PageName.viewCompletedDubDetail)
  }

  protected override cardOf(model: ClipModel, lips: LipSync): ClipWidget {
    return new ClipWidget(this.widget.moduleKey, model, lips)
  }

  protected override widgetOfEnd(): ReactNode {
    return null
  }

  override build(): ReactNode {
    return (
      <FilmPage film={this._playerWidget?.toElement()} onBack={this._isPlaying ? null : () => this.vlPop()}>
        {this.widgetOfContent()}
      </FilmPage>
    )
  }
}
