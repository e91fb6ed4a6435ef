import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { LoadScreen } from '@/common/utils/openScreen.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'

/** The screens of other features that the home tab and messages lead to. */
export interface Destinations {
  /** What the pupil has told us, and the answers. */
  feedbackList: () => LoadScreen
  /** A contest. */
  event: (event: EventsTaskModel) => LoadScreen
  /** What the pupil has kept of all kinds. */
  favorites: () => LoadScreen
  /** The words that the pupil did not know. */
  strangeWords: () => LoadScreen
  /** All phonetic symbols. */
  symbols: () => LoadScreen
  /** The listening player. */
  listening: (module: ExamModuleModel) => LoadScreen
}

export const destinations: Destinations = {
  event: event => async () =>
    new (await import('@/pages/events/EventListPage.tsx')).EventListPage(ModuleKey.events, event),
  feedbackList: () => async () =>
    new (await import('@/pages/profile/feedback/FeedbackListPage.tsx')).FeedbackListPage(),
  favorites: () => async () =>
    new (await import('@/pages/profile/MyFavorites/MyFavoritesPage.tsx')).MyFavoritesPage(),
  strangeWords: () => async () =>
    (await import('@/pages/word/WordPracticePage.tsx')).WordPracticePage.wordBook(),
  symbols: () => async () => new (await import('@/pages/symbols/SymbolsListPage.tsx')).SymbolsListPage(),
  listening: module => async () => {
    const { WalkManPage } = await import('@/pages/walkman/WalkManPage.tsx')
    return new WalkManPage(module)
  },
}
