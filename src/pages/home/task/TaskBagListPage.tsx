import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { TaskBagRefresh } from '@/common/events/TaskBagRefresh.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { homeRequests } from '../homeRequests.ts'
import { TaskBadModel } from './TaskBadModel.ts'
import { TaskBagCard } from './TaskBagCard.tsx'
import type { TaskBagList } from './TaskBagList.ts'
import { TaskListState } from './TaskListState.tsx'

/** The pupil's homework bags. */
export class TaskBagListPage extends AppWidget {
  createState() {
    return new TaskBagListPageState()
  }
}

class TaskBagListPageState extends TaskListState<TaskBagListPage, TaskBagList> {
  protected readonly emptyText = '暂无作业'

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, TaskBagRefresh, 'bag', ({ id }) => this.reloadFor(id))
  }

  protected async fetchTasks(pupil: UserData) {
    const model = TaskBadModel.fromJson(await this.fetchData(homeRequests.bags(pupil)))
    if (model.isRemove === '1') UserData.leaveClass(pupil)
    return model.bagList
  }

  protected card(bag: TaskBagList) {
    return <TaskBagCard bag={bag} />
  }
}
