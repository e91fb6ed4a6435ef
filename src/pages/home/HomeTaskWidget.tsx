import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { HomeTasks } from './HomeTasks.tsx'
import { NoClassTasks } from './task/NoClassTasks.tsx'
import { TaskBagCard } from './task/TaskBagCard.tsx'
import type { TaskBagList } from './task/TaskBagList.ts'

/** The first homework bags, on the home tab. */
export class HomeTaskWidget extends AppWidget {
  constructor(readonly bags: readonly TaskBagList[] | null) {
    super()
  }

  createState() {
    return new HomeTaskWidgetState()
  }
}

class HomeTaskWidgetState extends AppWidgetState<HomeTaskWidget> {
  override build() {
    const cards = this.widget.bags?.map(bag => <TaskBagCard key={bag.id} bag={bag} />)
    return <HomeTasks cards={cards ?? null} empty={new NoClassTasks('暂无作业').toElement()} />
  }
}
