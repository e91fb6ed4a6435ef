import { type BuildContext, useBuildContext } from '@/toolkit/BuildContext.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './PlainTab.module.css'

interface PlainTabProps {
  title: string
  /** What its one button opens. */
  link?: { text: string; open(context: BuildContext): Promise<unknown> }
}

/** The frame of a tab page with its title. */
export function PlainTab({ title, link }: PlainTabProps) {
  const context = useBuildContext()
  return (
    <Scaffold appBar={<h1 className={styles.title}>{title}</h1>} background={0xfff6f6f6}>
      {link && (
        <button type="button" className={styles.link} onClick={() => void link.open(context)}>
          {link.text}
        </button>
      )}
    </Scaffold>
  )
}
