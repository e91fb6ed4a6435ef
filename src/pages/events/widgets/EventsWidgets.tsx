import type { ReactNode } from 'react'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EntryStars } from './EntryStars.tsx'
import styles from './EventsWidgets.module.css'

const classOf = (isCurrent: boolean) => `${styles.card} ${isCurrent ? styles.current : ''}`

/** Brings the current card into the row. */
function centre(card: HTMLElement | null) {
  const row = card?.parentElement
  if (row) row.scrollLeft = card.offsetLeft - (row.clientWidth - card.offsetWidth) / 2
}

/** Small cards, of which one is marked as the current one. They stand in a row that can be pushed. */
export class EventsWidgets {
  static row(cards: ReactNode): ReactNode {
    return <div className={styles.row}>{cards}</div>
  }

  static materialWidgetWithName(isCurrent: boolean, onTap: () => void, name: string): ReactNode {
    return (
      <button
        ref={isCurrent ? centre : null}
        type="button"
        aria-current={isCurrent}
        className={classOf(isCurrent)}
        onClick={onTap}
      >
        <span className={styles.name}>{name}</span>
      </button>
    )
  }

  /** Without `onTap` it takes no taps. */
  static worksWidgetWithNameAndScore(
    { materialName, score }: Pick<EventsWorksModel, 'materialName' | 'score'>,
    isCurrent: boolean,
    { onTap }: { onTap?: () => void } = {},
  ): ReactNode {
    const content = (
      <>
        <span className={styles.name}>{materialName}</span>
        <EntryStars score={score} />
      </>
    )
    if (!onTap) return <div className={classOf(isCurrent)}>{content}</div>
    return (
      <button
        ref={isCurrent ? centre : null}
        type="button"
        aria-current={isCurrent}
        className={classOf(isCurrent)}
        onClick={onTap}
      >
        {content}
      </button>
    )
  }
}
