import type { ReactNode } from 'react'
import type { KeyValue } from '@/publicModel/KeyValue.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { selectOption } from '../player/playerOptions.ts'
import styles from './OptionSheet.module.css'

/** Closes the sheet in which the view stands. */
export function useCloseSheet(): () => void {
  const { navigator, route } = useBuildContext()
  return () => route && navigator.removeRoute(route)
}

interface OptionSheetProps<V> {
  title: string
  /** The chosen one stays marked in the list itself. */
  options: readonly KeyValue<V>[]
  onSelected: (option: KeyValue<V>) => void
  /** Stands beside the tick. */
  note?: ReactNode
}

/** The content of a sheet with options, of which one is always in force. */
export function OptionSheet<V extends ReactNode>({ title, options, onSelected, note }: OptionSheetProps<V>) {
  const close = useCloseSheet()
  const select = (option: KeyValue<V>) => {
    close()
    selectOption(options, each => each === option)
    onSelected(option)
  }
  return (
    <section className={styles.options}>
      <h2 className={styles.title}>{title}</h2>
      {options.map(option => (
        <button
          key={option.key}
          type="button"
          className={styles.option}
          aria-pressed={option.selected}
          onClick={() => select(option)}
        >
          <span>{option.value}</span>
          {option.selected && (
            <>
              {note}
              <img src="assets/images/walkman/icon_select_blue.png" alt="" />
            </>
          )}
        </button>
      ))}
    </section>
  )
}
