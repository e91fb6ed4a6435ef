import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { StatusTag } from './StatusTag.tsx'
import { TaskBagDetailsPage } from './TaskBagDetailsPage.tsx'
import type { TaskBagList } from './TaskBagList.ts'
import { TaskCard } from './TaskCard.tsx'

export function TaskBagCard({ bag }: { bag: TaskBagList }) {
  const context = useBuildContext()
  const { id, name, dateStart, dateEnd, status } = bag
  return (
    <TaskCard
      picture="assets/images/home/homework.png"
      name={name}
      dateStart={dateStart}
      dateEnd={dateEnd}
      end={status !== null && <StatusTag status={status} />}
      onTap={() => void new TaskBagDetailsPage(id ?? '', { name }).beingPush(context)}
    />
  )
}
