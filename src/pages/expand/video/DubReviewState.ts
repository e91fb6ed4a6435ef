import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { Submission } from '@/common/run/Submission.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { type DubScores, type DubSentences, dubScoresOf } from '../dubScores.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { DubbedFilmState } from './DubbedFilmState.ts'

/** A dub that was just made, with the takes in its sentences. */
export interface MadeDub {
  materialModel: ExpandDubVideoMaterialModel
  videoItem: VLPlayVideoItem
  mergedAudioUrl: string
  questionItems: DubSentences
}

/** Shows a dub to the pupil before it is handed in. */
export abstract class DubReviewPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly dub: MadeDub,
  ) {
    super({ moduleKey })
  }
}

/** Plays the dub, and lets it be handed in. */
export abstract class DubReviewState<W extends DubReviewPage> extends Submission(DubbedFilmState)<W> {
  protected scores: DubScores = { overall: 0, accuracy: 0, integrity: 0, fluency: 0 }

  override initState(): void {
    super.initState()
    const { questionItems, mergedAudioUrl, videoItem } = this.widget.dub
    this.scores = dubScoresOf(questionItems)
    this.setDub(mergedAudioUrl)
    this.showDubbedFilm(videoItem)
  }
}
