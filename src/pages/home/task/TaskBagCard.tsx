import { isJustHandedIn, placeOfBag } from '@/common/run/receipts.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { handedIn } from '@/publicModel/itemStatus.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { StatusTag } from './StatusTag.tsx'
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
      end={status !== null && <StatusTag status={isJustHandedIn(placeOfBag(id)) ? handedIn : status} />}
      onTap={() => void openScreen(context, load)}
    />
  )
}
