import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './PlainTab.module.css'

/** The frame of a tab page with its title. */
export function PlainTab({ title }: { title: string }) {
  return <Scaffold appBar={<h1 className={styles.title}>{title}</h1>} background={0xfff6f6f6} />
}
