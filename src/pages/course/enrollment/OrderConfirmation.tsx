import { useLayoutEffect, useState } from 'react'
import type { Observable } from 'rxjs'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import type { CourseDetailModel } from '../model/CourseDetailModel.ts'
import { showGradeSelector } from '../showGradeSelector.tsx'
import styles from './OrderConfirmation.module.css'
import { gradeOf, type SchoolClass } from './SchoolClass.ts'
import { showClassNameEditor } from './showClassNameEditor.tsx'

interface OrderConfirmationProps {
  course: CourseDetailModel
  /** What is known of the pupil's class. */
  schoolClass: SchoolClass
  /** Tells when a parent has paid an earlier order: there is nothing more to buy then. */
  enrolled: Observable<unknown>
  /** Gives the id of the order; null when there is none, of which the pupil then knows. */
  createOrder: (schoolClass: SchoolClass) => Promise<string | null>
  close: (orderId?: string) => void
}

const warnings = [
  '虚拟课程一旦激活，不支持七天无理由退换。',
  '请确认报名信息无误，因个人原因填写错误将不予退换。',
  '订单需要由家长确认并完成后续支付操作。',
]

/** What the pupil orders, and for which class. It stays until there is an answer to the order. */
export function OrderConfirmation({
  course,
  enrolled,
  createOrder,
  close,
  ...given
}: OrderConfirmationProps) {
  const context = useBuildContext()
  const [schoolClass, setSchoolClass] = useState(given.schoolClass)
  const [isSubmitting, setIsSubmitting] = useState(false)
  const { route } = context
  useLayoutEffect(() => (isSubmitting ? route?.addGuard(() => false) : undefined), [isSubmitting, route])

  useLayoutEffect(() => {
    const payment = enrolled.subscribe(() => close())
    return () => payment.unsubscribe()
  }, [enrolled, close])

  const { gradeId, className, isKnown } = schoolClass
  const chooseGrade = async () => {
    const grade = await showGradeSelector(context)
    if (grade) setSchoolClass(before => ({ ...before, gradeId: grade.id }))
  }
  const enterClass = async () => {
    const name = await showClassNameEditor(context, className)
    if (name !== null) setSchoolClass(before => ({ ...before, className: name.trim() }))
  }
  const submit = async () => {
    setIsSubmitting(true)
    const orderId = await createOrder(schoolClass)
    if (orderId) close(orderId)
    else setIsSubmitting(false)
  }
  return (
    <SheetFrame
      header={
        <button
          type="button"
          aria-label="关闭"
          className={styles.close}
          disabled={isSubmitting}
          onClick={() => close()}
        >
          <img src="assets/images/public/icon_delete_gray_60.png" alt="" />
        </button>
      }
      onClose={isSubmitting ? null : () => close()}
    >
      <div className={styles.content}>
        <Course course={course} />
        <Info
          label="年级"
          value={gradeOf(schoolClass)?.label}
          hint="请选择年级"
          onTap={isKnown || isSubmitting ? null : chooseGrade}
        />
        <Info
          label="班级"
          value={className}
          hint="请输入班级"
          onTap={isKnown || isSubmitting ? null : enterClass}
        />
        <ul className={styles.warnings}>
          {warnings.map(text => (
            <li key={text}>* {text}</li>
          ))}
        </ul>
        <button
          type="button"
          className={styles.submit}
          disabled={isSubmitting || !gradeId || !className.trim()}
          onClick={() => void submit()}
        >
          {isSubmitting ? <Spinner /> : '确定'}
        </button>
      </div>
    </SheetFrame>
  )
}

function Course({ course: { coverUrl, name, priceText } }: { course: CourseDetailModel }) {
  return (
    <div className={styles.course}>
      <div className={styles.cover}>
        {coverUrl ? (
          ImageUtils.fill(coverUrl)
        ) : (
          <InlinePicture src="assets/images/course/icon_book.png" className={styles.book} />
        )}
      </div>
      <div className={styles.text}>
        <h2 className={styles.name}>{name}</h2>
        <span>课程报名</span>
        <strong className={styles.price}>{priceText}</strong>
      </div>
    </div>
  )
}

interface InfoProps {
  label: string
  value: string | undefined
  /** Stands in place of the value while there is none. */
  hint: string
  onTap: (() => Promise<void>) | null
}

function Info({ label, value, hint, onTap }: InfoProps) {
  return (
    <button type="button" className={styles.info} disabled={!onTap} onClick={() => void onTap?.()}>
      {label}
      <span className={value ? styles.value : styles.hint}>{value || hint}</span>
      {onTap && <InlinePicture src="assets/images/public/icon_next_gray.png" className={styles.arrow} />}
    </button>
  )
}
