import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { CourseTaskDetailsItemWidget } from '@/pages/home/task/course/CourseTaskDetailsItemWidget.tsx'
import type { CourseTaskDetailsModel } from '@/pages/home/task/course/CourseTaskDetailsModel.ts'
import type { FinishedItems } from '@/pages/home/task/FinishedItems.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import styles from './CheckInGroup.module.css'

interface CheckInGroupProps {
  task: CourseTaskDetailsModel
  /** When it was set, as the server has sent it. */
  time: string | null
  /** How many have finished it, and until when it can be done. */
  footer: string
  isLiveCourse?: boolean
  /** Those of the list around it. */
  finishedItems: FinishedItems<CourseTaskDetailsItem>
}

const noHead = 'assets/images/ic_default_avatar.png'

/** What a teacher has set the pupils of a course: a word to it, and the exercises. */
export function CheckInGroup({ task, time, footer, isLiveCourse = false, finishedItems }: CheckInGroupProps) {
  const head = { width: '100%', height: '100%', defaultImage: noHead }
  return (
    <section>
      <header className={styles.teacher}>
        <span className={styles.head}>{ImageUtils.setNetWorkImage(task.headPortraitUrl, head)}</span>
        <div>
          <h3 className={styles.name}>{task.createBy}</h3>
          <time className={styles.time}>
            {DateUtil.transformDateString(time, { transformDateFormat: 'MM-dd HH:mm' })}
          </time>
        </div>
      </header>
      {VLString.isNotEmpty(task.notifyMsg) && <p className={styles.message}>{task.notifyMsg}</p>}
      <div className={styles.task}>
        <h4 className={styles.title}>{task.name}</h4>
        {task.itemList.map((item, index) =>
          new CourseTaskDetailsItemWidget(item, finishedItems, isLiveCourse, {
            key: item.id ?? index,
          }).toElement(),
        )}
        <p className={styles.footer}>{footer}</p>
      </div>
    </section>
  )
}

/** "，截止时间05/20 18:00", or nothing for a task without an end. */
export function deadlineOf({ dateEnd }: CourseTaskDetailsModel): string {
  const end = DateUtil.transformDateString(dateEnd, { transformDateFormat: 'MM/dd HH:mm' })
  return end ? `，截止时间${end}` : ''
}

/** The status of a task whose time is over. */
export const isOver = ({ status }: CourseTaskDetailsModel): boolean => status === '2'
