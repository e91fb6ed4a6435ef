import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import type { EventsWorksModel } from './models/EventsWorksModel.ts'

/** The page of an entry. Of the entry its id is enough. */
export async function workPage(moduleKey: ModuleKey, eventTask: EventsTaskModel, work: EventsWorksModel) {
  if (eventTask.isReading) {
    const { EventsReadingWorksDetailPage } = await import('./EventsReadingWorksDetailPage.tsx')
    return new EventsReadingWorksDetailPage(moduleKey, eventTask, work)
  }
  const { EventsDubWorksDetailPage } = await import('./EventsDubWorksDetailPage.tsx')
  return new EventsDubWorksDetailPage(moduleKey, eventTask, work)
}

export const openWork = (
  context: BuildContext,
  moduleKey: ModuleKey,
  eventTask: EventsTaskModel,
  work: EventsWorksModel,
): void => void openScreen(context, () => workPage(moduleKey, eventTask, work))
