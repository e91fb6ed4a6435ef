import { type DubDestinations, dubDestinations } from '@/pages/expand/dubDestinations.ts'
import { type TextDestinations, textDestinations } from '@/pages/text/textDestinations.ts'

/** Screens that lead to one another in a circle would import each other. Here each one gets its way on. */
export function connectScreens(): void {
  Object.assign(dubDestinations, {
    recording:
      ({ moduleKey, materialModel, videoItem, ...purpose }) =>
      async () => {
        const { ExpandDubVideoRecordingPage } = await import(
          '@/pages/expand/ExpandDubVideoDetail/ExpandDubVideoRecordingPage.tsx'
        )
        return new ExpandDubVideoRecordingPage(moduleKey, materialModel, videoItem, purpose)
      },
    publishedWork:
      ({ moduleKey, work, locked, task }) =>
      async () => {
        const { ExpandDubMyWorksPublishedWorksDetailPage: Page } = await import(
          '@/pages/expand/DubMyWorks/ExpandDubMyWorksPublishedWorksDetailPage.tsx'
        )
        return new Page(moduleKey, work, locked, task)
      },
    unpublishedWork:
      ({ moduleKey, work, locked }) =>
      async () => {
        const { ExpandDubMyWorksUnpublishedWorksDetailPage: Page } = await import(
          '@/pages/expand/DubMyWorks/ExpandDubMyWorksUnpublishedWorksDetailPage.tsx'
        )
        return new Page(moduleKey, work, locked)
      },
    eventReview:
      ({ moduleKey, eventTask, dub, draft }) =>
      async () => {
        const { EventsDubReviewPage } = await import('@/pages/events/EventsDubReviewPage.tsx')
        return new EventsDubReviewPage(moduleKey, eventTask, dub, draft)
      },
  } satisfies DubDestinations)
  Object.assign(textDestinations, {
    eventReview:
      ({ moduleKey, eventTask, material }) =>
      async () => {
        const { EventsReadingReviewPage } = await import('@/pages/events/EventsReadingReviewPage.tsx')
        return new EventsReadingReviewPage(moduleKey, eventTask, material)
      },
  } satisfies TextDestinations)
}
