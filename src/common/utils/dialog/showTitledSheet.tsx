import type { ReactNode } from 'react'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ModalRoute } from '@/toolkit/Route.ts'
import styles from './showTitledSheet.module.css'

/**
 * A sheet from the bottom under a title, with a cross to close it. Gives the value with which the content closes
 * it, null when it was left.
 */
export async function showTitledSheet<T>(
  { navigator }: BuildContext,
  title: string,
  content: (close: (result?: T | null) => void) => ReactNode,
): Promise<T | null> {
  let chosen: T | null = null
  const close = (result: T | null = null) => {
    chosen = result
    navigator.removeRoute(route)
  }
  const route = new ModalRoute(
    () => (
      <section className={styles.sheet}>
        <header className={styles.header}>
          <h2 className={styles.title}>{title}</h2>
          <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
            <img src="assets/images/public/icon_delete_gray_60.png" alt="" />
          </button>
        </header>
        <div className={styles.content}>{content(close)}</div>
      </section>
    ),
    'sheet',
  )
  await navigator.push(route)
  return chosen
}
