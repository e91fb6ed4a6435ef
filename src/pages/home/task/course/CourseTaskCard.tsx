import { openScreen } from '@/common/utils/openScreen.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { BagStatusTag } from '../StatusTag.tsx'
import { TaskCard } from '../TaskCard.tsx'
import type { CourseTaskModel } from './CourseTaskModel.ts'

export function CourseTaskCard({ task }: { task: CourseTaskModel }) {
  const context = useBuildContext()
  const { id, name, dateStart, dateEnd, status } = task
  const load = async () => new (await import('./CourseTaskDetailsPage.tsx')).CourseTaskDetailsPage(task)
  return (
    <TaskCard
      picture="assets/images/home/course.png"
      name={name}
      dateStart={dateStart}
      dateEnd={dateEnd}
      end={<BagStatusTag id={id} status={status} />}
      onTap={() => void openScreen(context, load)}
    />
  )
}
