import type { ReactNode } from 'react'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EntryStars } from './EntryStars.tsx'
import styles from './EventsWidgets.module.css'

/** Brings the current card into the row. */
function centre(card: HTMLElement | null) {
  const row = card?.parentElement
  if (row) row.scrollLeft = card.offsetLeft - (row.clientWidth - card.offsetWidth) / 2
}

/** Without `onTap` it takes no taps. */
function card(isCurrent: boolean, content: ReactNode, onTap?: () => void) {
  const className = `${styles.card} ${isCurrent ? styles.current : ''}`
  if (!onTap) return <div className={className}>{content}</div>
  return (
    <button
      ref={isCurrent ? centre : null}
      type="button"
      aria-current={isCurrent}
      className={className}
      onClick={onTap}
    >
      {content}
    </button>
  )
}

/** Small cards, of which one is marked as the current one. They stand in a row that can be pushed. */
export class EventsWidgets {
  static row(cards: ReactNode): ReactNode {
    return <div className={styles.row}>{cards}</div>
  }

  static materialWidgetWithName(isCurrent: boolean, onTap: () => void, name: string): ReactNode {
    return card(isCurrent, <span className={styles.name}>{name}</span>, onTap)
  }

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
    return card(isCurrent, content, onTap)
  }
}
