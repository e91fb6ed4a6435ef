import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { LoadScreen } from '@/common/utils/openScreen.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { ReadingData } from './model/ReadingData.ts'

interface ContestReading {
  moduleKey: ModuleKey
  eventTask: EventsTaskModel
  /** Its task holds the reading. */
  material: ReadingData
}

/** The screens to which those of texts lead, and which lead back to them. The app fills it. */
export interface TextDestinations {
  /** Hands a reading in to a contest. */
  eventReview: (made: ContestReading) => LoadScreen
}

export const textDestinations = {} as TextDestinations
