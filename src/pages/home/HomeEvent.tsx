import { openScreen } from '@/common/utils/openScreen.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { destinations } from './destinations.ts'
import styles from './HomeEvent.module.css'

/** A contest that pupils can enter, on its own picture. */
export function HomeEvent({ event }: { event: EventsTaskModel }) {
  const context = useBuildContext()
  const { coverUrl, title, period } = event
  return (
    <button
      type="button"
      className={styles.event}
      onClick={() => void openScreen(context, destinations.event(event))}
    >
      {ImageUtils.fill(coverUrl)}
      <span className={styles.text}>
        <strong className={styles.title}>{title}</strong>
        {period}
      </span>
    </button>
  )
}
