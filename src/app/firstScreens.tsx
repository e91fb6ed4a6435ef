import type { ReactNode } from 'react'
import { LoadErrorView } from '@/common/base/LoadErrorView.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EventType } from '@/common/utils/LaunchReportUtils.ts'
import { PagesBottomNavigationBar } from '@/pages/bottomNavigationBar/PagesBottomNavigationBar.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { LazyView } from '@/toolkit/LazyView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

type Show = (view: ReactNode) => void

interface FirstScreen {
  /** Null leaves the spinner. */
  view: ReactNode
  events: readonly EventType[]
}

interface CodeErrorProps {
  back: () => void
  onTapTry: () => void
}

/** The code of a page before the shell has not come. The shell itself is there. */
function CodeError({ back, onTapTry }: CodeErrorProps) {
  const context = useBuildContext()
  const leave = () => {
    back()
    return false
  }
  return (
    <VLWillPopScope onWillPop={leave}>
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(context, { onPressed: back })}>
        <LoadErrorView onTapTry={onTapTry} />
      </Scaffold>
    </VLWillPopScope>
  )
}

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
  const back = () => show(shell())
  const load = page(url, back)
  const errorView = (retry: () => void) => <CodeError back={back} onTapTry={retry} />
  return {
    view: <LazyView key={`${path} ${url}`} load={load} errorView={errorView} />,
    events: [EventType.click, EventType.exposure],
  }
}
