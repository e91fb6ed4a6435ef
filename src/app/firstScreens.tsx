import type { ReactNode } from 'react'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { EventType } from '@/common/utils/LaunchReportUtils.ts'
import { PagesBottomNavigationBar } from '@/pages/bottomNavigationBar/PagesBottomNavigationBar.tsx'
import { LazyView } from '@/toolkit/LazyView.tsx'

type Show = (view: ReactNode) => void

interface FirstScreen {
  /** Null leaves the spinner. */
  view: ReactNode
  events: readonly EventType[]
}

const errorView = (retry: () => void) => <LoadErrorView onTapTry={retry} />

const shell = () => new PagesBottomNavigationBar({ key: 'shell' }).toElement()

const launchWebPage = (url: string, back: () => void) => async () => {
  const { LaunchWebViewPage } = await import('@/pages/public/LaunchWebViewPage.tsx')
  return new LaunchWebViewPage(url, back).toElement()
}

const courseEnrollment = (courseId: string, back: () => void) => async () => {
  const { CourseEnrollmentPage } = await import('@/pages/course/CourseEnrollmentPage.tsx')
  return new CourseEnrollmentPage(courseId, true, back).toElement()
}

/** Pages that lie before the shell: their way back leads to it. */
const launchPages: Record<string, typeof launchWebPage> = {
  '/page_webview': launchWebPage,
  '/page_course_enrollment': courseEnrollment,
}

/** The view for the host's path, and what is reported of it. */
export function chooseFirstScreen(path: string, url: string, show: Show): FirstScreen {
  if (path === '/page_home') return { view: shell(), events: [EventType.exposure] }
  const page = launchPages[path]
  if (!page) return { view: null, events: [] }
  if (!url) return { view: shell(), events: [] }
  const load = page(url, () => show(shell()))
  return {
    view: <LazyView key={`${path} ${url}`} load={load} errorView={errorView} />,
    events: [EventType.click, EventType.exposure],
  }
}
