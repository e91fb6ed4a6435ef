import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { LoadScreen } from '@/common/utils/openScreen.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { DubDraft } from './ExpandDubVideoDetail/DubDraft.ts'
import type { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'
import type { ExpandDubWorksModel } from './models/ExpandDubWorksModel.ts'
import type { MadeDub } from './video/DubReviewState.ts'

interface ShownWork {
  moduleKey: ModuleKey
  work: ExpandDubWorksModel
  /** The pupil may not dub its material. */
  locked?: boolean
  /** Homework with the same material. */
  task?: TaskBadDetailsData | null
}

interface ContestDub {
  moduleKey: ModuleKey
  eventTask: EventsTaskModel
  dub: MadeDub
  /** Goes once the dub is handed in, or given up. */
  draft: DubDraft
}

interface NewDub {
  moduleKey: ModuleKey
  /** Without earlier takes. */
  materialModel: ExpandDubVideoMaterialModel
  videoItem: VLPlayVideoItem
  locked: boolean
  task: TaskBadDetailsData | null
  /** The contest for which it is dubbed. */
  eventTask?: EventsTaskModel | null
}

/** The screens to which those of dubbing lead, and which lead back to them. The app fills it. */
export interface DubDestinations {
  recording: (dub: NewDub) => LoadScreen
  publishedWork: (shown: ShownWork) => LoadScreen
  unpublishedWork: (shown: ShownWork) => LoadScreen
  /** Hands a dub in to a contest. */
  eventReview: (made: ContestDub) => LoadScreen
}

export const dubDestinations = {} as DubDestinations

/** A work that was saved or published takes the place of all that lies above these. */
export const placesOfWorks = ['ExpandDubVideoDetailPage', 'ExpandDubMyWorksPage']
