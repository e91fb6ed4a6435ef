import { NoTasks } from '@/pages/home/task/NoTasks.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './PlainTab.module.css'

/** A tab whose feature is still to come. */
export function PlainTab({ title }: { title: string }) {
  return (
    <Scaffold appBar={<h1 className={styles.title}>{title}</h1>} background={0xfff6f6f6}>
      <NoTasks picture="assets/images/public/coming_soon.png" text="敬请期待" />
    </Scaffold>
  )
}
