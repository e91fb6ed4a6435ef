import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'

/** Lets the pupil read a text aloud for an event. */
export const openReading = (
  context: BuildContext,
  moduleKey: ModuleKey,
  eventsTask: EventsTaskModel,
  material: ReadingData,
): void =>
  void openScreen(context, async () => {
    const { TextReadingPage } = await import('@/pages/text/TextReadingPage.tsx')
    return new TextReadingPage(material.copyWith(), { title: material.shortName, moduleKey, eventsTask })
  })
