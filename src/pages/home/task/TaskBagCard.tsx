import { openScreen } from '@/common/utils/openScreen.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { BagStatusTag } from './StatusTag.tsx'
import type { TaskBagList } from './TaskBagList.ts'
import { TaskCard } from './TaskCard.tsx'

export function TaskBagCard({ bag }: { bag: TaskBagList }) {
  const context = useBuildContext()
  const { id, name, dateStart, dateEnd, status } = bag
  const load = async () => {
    const { TaskBagDetailsPage } = await import('./TaskBagDetailsPage.tsx')
    return new TaskBagDetailsPage(id ?? '', { name })
  }
  return (
    <TaskCard
      picture="assets/images/home/homework.png"
      name={name}
      dateStart={dateStart}
      dateEnd={dateEnd}
      end={<BagStatusTag id={id} status={status} />}
      onTap={() => void openScreen(context, load)}
    />
  )
}
