import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { LoadScreen } from '@/pages/home/task/exercises.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { ExpandDubWorksModel } from './models/ExpandDubWorksModel.ts'

interface ShownWork {
  moduleKey: ModuleKey
  work: ExpandDubWorksModel
  /** The pupil may not dub its material. */
  locked: boolean
  /** Homework with the same material. */
  task?: TaskBadDetailsData | null
}

/** The screens to which dubbing leads. Each feature adds its line. */
export interface DubDestinations {
  publishedWork?: (shown: ShownWork) => LoadScreen
  unpublishedWork?: (shown: ShownWork) => LoadScreen
}

export const dubDestinations: DubDestinations = {}
