import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EntryLikes } from './EntryLikes.tsx'
import { EntryRow } from './EntryRow.tsx'

interface EventListWorksProps {
  work: EventsWorksModel
  eventTask: EventsTaskModel
  subtitle: string | null
  /** From 0 on. */
  index: number
  onTap: () => void
}

/** A place in the ranking of an event, below the podium. */
export const EventListWorksWidget = ({ work, eventTask, subtitle, index, onTap }: EventListWorksProps) => (
  <EntryRow work={work} place={index + 1} subtitle={subtitle} hasLine={index > 3} onTap={onTap}>
    {new EntryLikes(work, eventTask).toElement()}
  </EntryRow>
)
