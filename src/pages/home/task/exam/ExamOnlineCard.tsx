import { StatusTag } from '../StatusTag.tsx'
import { TaskCard } from '../TaskCard.tsx'
import type { ExamOnlineData } from './ExamOnlineData.ts'

export function ExamOnlineCard({ exam, onTap }: { exam: ExamOnlineData; onTap: () => void }) {
  const { name, status, dateEnd } = exam
  return (
    <TaskCard
      picture="assets/images/home/exam.png"
      name={name}
      dateEnd={dateEnd}
      end={<StatusTag status={status} {...(status === '4' && { text: '待公布' })} />}
      onTap={onTap}
    />
  )
}
