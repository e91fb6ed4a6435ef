import { type ReactNode, type Ref, useState } from 'react'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { MeasureSize } from '@/common/widgets/MeasureSize.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { TabBar } from '@/toolkit/TabBar.tsx'
import type { TabController } from '@/toolkit/TabController.ts'
import { useLatest } from '@/toolkit/useLatest.ts'
import { HomeCourseTaskWidget } from './HomeCourseTaskWidget.tsx'
import type { HomeData } from './HomeData.ts'
import { HomeExamOnlineWidget } from './HomeExamOnlineWidget.tsx'
import styles from './HomeTaskTabs.module.css'
import { HomeTaskWidget } from './HomeTaskWidget.tsx'
import { MoreButton } from './MoreButton.tsx'

interface HomeTaskTabsProps {
  controller: TabController
  data: HomeData
  /** The count of exams that wait. */
  mockBadge: Ref<HTMLElement>
  onBadgeShown: () => void
}

/** The pupil's homework, course tasks and mock exams, one kind at a time. */
export function HomeTaskTabs({ controller, data, mockBadge, onBadgeShown }: HomeTaskTabsProps) {
  const [width, thickness] = [24, 8].map(ScaleEdgeInset.vlSetWidth)
  const { unfinishedCourseTaskCount: tasks, unfinishedMockExamCount: exams } = data
  const labels = [
    '我的作业',
    <>我的课程{tasks > 0 && <b className={styles.badge}>{tasks}</b>}</>,
    <>
      线上模考
      {exams > 0 && (
        <MeasureSize onChange={onBadgeShown}>
          <b ref={mockBadge} className={styles.badge}>
            {exams}
          </b>
        </MeasureSize>
      )}
    </>,
  ]
  const loadMore = async () => new (await import('./task/MoreTaskPage.tsx')).MoreTaskPage(controller.index)
  return (
    <section>
      <div className={styles.head}>
        <TabBar
          controller={controller}
          tabs={labels}
          indicator={
            <BezierTabIndicator
              borderSide={{ color: 0xfff87858, width: thickness ?? 0 }}
              width={width ?? 0}
            />
          }
        />
        <MoreButton load={loadMore} />
      </div>
      <TaskLists controller={controller} data={data} />
    </section>
  )
}

/** A list is made when its tab is first chosen, and from then on stays. */
function TaskLists({ controller, data }: Pick<HomeTaskTabsProps, 'controller' | 'data'>) {
  const current = useLatest(controller.selected)
  const [made, setMade] = useState<ReadonlySet<number>>(new Set([current]))
  if (!made.has(current)) setMade(new Set(made).add(current))
  const lists: (() => ReactNode)[] = [
    () => new HomeTaskWidget(data.homeworkBags).toElement(),
    () => new HomeCourseTaskWidget(data.courseTasks).toElement(),
    () => new HomeExamOnlineWidget(data.mockExams).toElement(),
  ]
  return lists.map((list, index) => (
    <div key={index} hidden={index !== current}>
      {made.has(index) && list()}
    </div>
  ))
}
