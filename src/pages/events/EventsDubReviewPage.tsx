import type { ReactNode } from 'react'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { dubDocument } from '@/pages/expand/dubDocument.ts'
import type { DubDraft } from '@/pages/expand/ExpandDubVideoDetail/DubDraft.ts'
import { DubReviewPage, DubReviewState, type MadeDub } from '@/pages/expand/video/DubReviewState.ts'
import { EntryReview, type MadeEntry } from './EntryReview.tsx'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { DubAnswer } from './widgets/EntryAnswer.tsx'

/** A finished dub, to be entered for an event. */
export class EventsDubReviewPage extends DubReviewPage {
  constructor(
    moduleKey: ModuleKey,
    readonly eventTask: EventsTaskModel,
    dub: MadeDub,
    readonly draft: DubDraft,
  ) {
    super(moduleKey, dub)
  }

  createState() {
    return new _EventsDubReviewPageState()
  }
}

class _EventsDubReviewPageState extends EntryReview(DubReviewState)<EventsDubReviewPage> {
  protected readonly action = '配音'
  protected readonly placesOfEntries = [
    'EventsDubDetailPage',
    'EventsDubWorksDetailPage',
    'AllCompositionPage',
  ]

  protected get made(): MadeEntry {
    const { dub, eventTask } = this.widget
    const { materialModel: material } = dub
    const { materialId, title: materialName, videoDuration: duration } = material
    return { eventTask, material, materialId, materialName, duration, score: this.scores.overall }
  }

  protected documentText(): string | null {
    return dubDocument(this.widget.dub) ?? (this.refuse('分句作答数据异常') || null)
  }

  protected override readonly keyOfDocument = ModuleKey.dubPracticeNew

  protected bucketOfDocument() {
    return AppAliOSSTools.bucketPathOfDubWorksAnswerInfo
  }

  protected async sentUrl(): Promise<string | null> {
    return (await this.widget.draft.sent())?.infoUrl ?? null
  }

  protected async noteSent(infoUrl: string | null): Promise<void> {
    const { draft } = this.widget
    if (infoUrl) await draft.markSent(infoUrl)
    else draft.forgetSent()
  }

  protected override onDone(): void {
    this.widget.draft.clear()
  }

  protected film(): ReactNode {
    return this._playerWidget?.toElement()
  }

  protected _answerContent(): ReactNode {
    return <DubAnswer sentences={this.widget.dub.questionItems} />
  }
}
