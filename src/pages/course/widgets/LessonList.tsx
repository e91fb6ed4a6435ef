import type { ReactNode } from 'react'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { ListView } from '@/toolkit/ListView.tsx'
import type { CourseCatalogModel } from '../model/CourseCatalogModel.ts'
import styles from './LessonList.module.css'
import { Note } from './Note.tsx'

interface LessonListProps {
  lessons: readonly CourseCatalogModel[]
  onTap: (lesson: CourseCatalogModel) => void
}

/** The films of a course. */
export function LessonList({ lessons, onTap }: LessonListProps) {
  if (lessons.length === 0) return <Note text="暂无课程目录" />
  return (
    <div className={styles.box}>
      <div className={styles.list}>
        <ListView
          itemCount={lessons.length}
          itemBuilder={index => {
            const lesson = lessons[index]
            return lesson && <Lesson lesson={lesson} onTap={() => onTap(lesson)} />
          }}
        />
      </div>
    </div>
  )
}

function Lesson({ lesson, onTap }: { lesson: CourseCatalogModel; onTap: () => void }) {
  const { videoCoverUrl, playCount, pdfPage, duration, name } = lesson
  return (
    <button type="button" className={styles.lesson} onClick={onTap}>
      <span className={styles.thumbnail}>
        {ImageUtils.fill(videoCoverUrl)}
        <span className={styles.facts}>
          <Fact icon={<InlinePicture src="assets/images/course/icon_play_count.png" />}>{playCount}</Fact>
          <Fact icon={<InlinePicture src="assets/images/course/icon_handout.png" />}>{pdfPage}</Fact>
          <Fact>{duration}</Fact>
        </span>
      </span>
      <span className={styles.name}>{name}</span>
    </button>
  )
}

const Fact = ({ icon, children }: { icon?: ReactNode; children: ReactNode }) => (
  <span className={styles.fact}>
    {icon}
    {children}
  </span>
)
