import type { ReactNode } from 'react'
import { OralPlayerControlWidget } from '@/common/widgets/audio/OralPlayerControlWidget.tsx'
import { sentenceReport } from '@/pages/expand/sentenceReport.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { DubClipState, DubClipWidget } from './DubClipState.tsx'
import { DubScoreBadge, DubSentenceCard } from './DubSentenceCard.tsx'
import styles from './ExpandDubVideoRecordingPage_ClipWidget.module.css'

/** The card of a sentence that was dubbed. */
export class ExpandDubVideoReviewSentenceDetailPage_ClipWidget extends DubClipWidget {
  override createState() {
    return new ExpandDubVideoReviewSentenceDetailPage_ClipWidgetState()
  }
}

export class ExpandDubVideoReviewSentenceDetailPage_ClipWidgetState extends DubClipState<ExpandDubVideoReviewSentenceDetailPage_ClipWidget> {
  protected override readonly _controls = new OralPlayerControlWidget({
    size: ScaleEdgeInset.vlSetWidth(100),
  })
  protected override readonly mayResume = true

  override initState(): void {
    const { headPhotoUrl } = this.widget.clipModel.options
    if (headPhotoUrl) this._controls.headPhotoUrl = headPhotoUrl
    super.initState()
  }

  override build(): ReactNode {
    const { clipModel } = this.widget
    const { lastEvaluatedItem: take, status } = clipModel
    this._controls.recordAudioUrl = take?.audioUrl ?? null
    const score = sentenceReport(take)?.overall ?? null
    return (
      <DubSentenceCard
        clipModel={clipModel}
        text={this.sentenceText()}
        badge={score !== null && <DubScoreBadge score={score} />}
        onTap={this.onTapCard}
      >
        {status !== 'Inactive' && <div className={styles.controls}>{this.controlsView()}</div>}
      </DubSentenceCard>
    )
  }
}
