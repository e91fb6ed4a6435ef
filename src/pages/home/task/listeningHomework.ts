import { saveJson } from '@/common/cache/jsonCache.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { heardKey } from '@/pages/walkman/heardKey.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { Exercise } from './exercises.ts'
import { isClosed } from './StatusTag.tsx'

/** Homework to listen to that a tap in the bag would open. */
const isOpen = ({ flag, finished, isLocked, status }: TaskBadDetailsData) =>
  flag === HomeworkType.walkMan.value && !finished && !isLocked && !isClosed(status)

/** The page goes on from one item to the next. What it notes of them stays with it. */
export const listeningHomework: Exercise = {
  picture: 'assets/images/home/listening.png',
  ofHomework:
    (item, { itemList }) =>
    async () => {
      const task = item.copy()
      const taskList = itemList.filter(isOpen).map(each => (each.id === item.id ? task : each.copy()))
      const { WalkManPlayPag } = await import('@/pages/walkman/WalkManPlayPag.ts')
      return new WalkManPlayPag({ task, taskList })
    },
  forgetAnswers: itemId => void saveJson(heardKey(UserData.loggedUserData?.id, itemId), null),
}
