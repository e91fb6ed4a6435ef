import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { AddTeachingAssistanPage } from '../AddTeachingAssistanPage.tsx'
import type { CourseDetailModel } from '../model/CourseDetailModel.ts'
import styles from './AssistantButton.module.css'

/** Floats over the page of a course and leads to its teaching assistant. */
export function AssistantButton({ course, isPale = false }: { course: CourseDetailModel; isPale?: boolean }) {
  const context = useBuildContext()
  const { wechatTitle, wechatIntro, wechatQrUrl, wechatLink } = course
  const open = () => {
    const page = new AddTeachingAssistanPage(wechatTitle, wechatIntro, wechatQrUrl, wechatLink)
    void page.beingPush(context)
  }
  return (
    <button type="button" className={`${styles.button} ${isPale ? styles.pale : ''}`} onClick={open}>
      添加
      <br />
      助教
    </button>
  )
}
