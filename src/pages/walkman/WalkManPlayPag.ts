import { AppWidget } from '@/common/base/AppWidget.ts'
import { CustomPageRoute } from '@/common/widgets/CustomPageRoute.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { PageRoute } from '@/toolkit/Route.ts'
import { AlbumPageState } from './play/AlbumPageState.tsx'
import { HomeworkPageState } from './play/HomeworkPageState.ts'
import { PracticePageState } from './play/PracticePageState.tsx'
import type { AlbumChoice } from './player/AlbumPlayer.ts'

export interface TaskChoice {
  /** Homework to listen to, or a practice. */
  task: TaskBadDetailsData
  /** The homework that is still to be listened to, in its order. */
  taskList: readonly TaskBadDetailsData[]
}

/** The page on which the pupil listens to an album, or to homework. */
export class WalkManPlayPag extends AppWidget {
  constructor(readonly choice: AlbumChoice | TaskChoice) {
    super()
  }

  createState() {
    const { choice } = this
    if (!('task' in choice)) return new AlbumPageState(choice)
    const isPractice = choice.task.flag === HomeworkType.walkManPractice.value
    return isPractice ? new PracticePageState(choice) : new HomeworkPageState(choice)
  }

  /** An album lies over whatever the pupil goes on with. */
  override get vlPushedRoute(): PageRoute {
    if ('task' in this.choice) return super.vlPushedRoute
    return new CustomPageRoute(() => this.toElement(), { settings: this.vlBaseSettings })
  }
}
