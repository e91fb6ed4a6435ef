import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { CourseTaskDetailsPage } from './CourseTaskDetailsPage.tsx'
import type { CourseTaskModel } from './CourseTaskModel.ts'
import { StatusTag } from './StatusTag.tsx'
import { TaskCard } from './TaskCard.tsx'

export function CourseTaskCard({ task }: { task: CourseTaskModel }) {
  const context = useBuildContext()
  const { name, dateStart, dateEnd, status } = task
  return (
    <TaskCard
      picture="assets/images/home/course.png"
      name={name}
      dateStart={dateStart}
      dateEnd={dateEnd}
      end={status !== null && <StatusTag status={status} />}
      onTap={() => void new CourseTaskDetailsPage(task).beingPush(context)}
    />
  )
}
