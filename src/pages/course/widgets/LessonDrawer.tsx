import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import type { CoursePlaybackSession } from '../playback/CoursePlaybackSession.ts'
import { CourseDrawer } from './CourseDrawer.tsx'
import styles from './LessonDrawer.module.css'

interface LessonDrawerProps {
  session: CoursePlaybackSession
  onClose: () => void
  onSelectLesson: (lessonId: string) => void
}

/** The lessons of the course, to go on with another one. */
export function LessonDrawer({ session, onClose, onSelectLesson }: LessonDrawerProps) {
  const isBusy = useNotified(session, () => session.isLoading)
  const isSwitching = useNotified(session, () => session.state.controllerPhase === 'switching')
  const currentId = useNotified(session, () => session.state.currentLessonId)
  const { lessons } = session.lessonSource
  const busyText = isSwitching ? '正在切换课时…' : '正在加载课时…'
  return (
    <CourseDrawer
      name="lesson-drawer"
      title="课程目录"
      session={session}
      busyText={busyText}
      onClose={onClose}
    >
      {lessons.length === 0 && <p className={styles.empty}>暂无可播放课时</p>}
      <div className={styles.lessons}>
        <ListView
          itemCount={lessons.length}
          gap={ScaleEdgeInset.vlSetWidth(10)}
          itemBuilder={index => {
            const { id = '', name = '' } = lessons[index] ?? {}
            const isCurrent = id.trim() === currentId
            return (
              <button
                type="button"
                className={`${styles.lesson} ${isCurrent ? styles.current : ''}`}
                aria-current={isCurrent}
                data-key={`lesson-drawer-${id.trim()}`}
                disabled={isBusy}
                onClick={() => onSelectLesson(id.trim())}
              >
                {name}
              </button>
            )
          }}
        />
      </div>
    </CourseDrawer>
  )
}
