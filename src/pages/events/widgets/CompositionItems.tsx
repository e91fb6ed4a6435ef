import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './CompositionItems.module.css'
import { EntryLikes } from './EntryLikes.tsx'
import { EntryStars } from './EntryStars.tsx'
import { RankBadge } from './RankBadge.tsx'

interface CompositionItemProps {
  work: EventsWorksModel
  eventTask: EventsTaskModel
  onTap: () => void
}

function Cover({ work, fallback }: { work: EventsWorksModel; fallback: string }) {
  return (
    <>
      {ImageUtils.fill(work.coverUrl, fallback)}
      <img src="assets/images/events/ic_play.png" alt="" className={styles.play} />
      <RankBadge rank={work.rank} />
    </>
  )
}

function Author({ work, onTap, hasStars }: CompositionItemProps & { hasStars: boolean }) {
  const { userName, clazzName, schoolName, score } = work
  return (
    <button type="button" className={styles.author} onClick={onTap}>
      <span className={styles.pupil}>
        <span className={styles.names}>
          <strong>{userName}</strong>
          {clazzName && <small className={styles.clazz}>{clazzName}</small>}
        </span>
        <span>{schoolName}</span>
        {hasStars && <EntryStars score={score} />}
      </span>
      {!hasStars && <img src="assets/images/events/ic_arrow_detail.png" alt="" className={styles.arrow} />}
    </button>
  )
}

/** A reading in the list of all entries. */
export function ReadingCompositionItem(props: CompositionItemProps) {
  const { work, eventTask } = props
  return (
    <section className={styles.row}>
      <div className={styles.cover}>
        <Cover work={work} fallback="assets/images/events/bg_朗读.png" />
      </div>
      <Author {...props} hasStars />
      <span className={styles.likes}>{new EntryLikes(work, eventTask).toElement()}</span>
      <img src="assets/images/events/ic_arrow_detail.png" alt="" className={styles.arrow} />
    </section>
  )
}

/** A dub in the grid of all entries. */
export function DubbingCompositionItem(props: CompositionItemProps) {
  const { work, eventTask } = props
  return (
    <section className={styles.card}>
      <div className={styles.cover}>
        <Cover work={work} fallback="assets/images/ic_default_avatar.png" />
        <div className={styles.marks}>
          <CustomRatingBar score={work.score ?? 0} />
          {new EntryLikes(work, eventTask, 'cover').toElement()}
        </div>
      </div>
      <Author {...props} hasStars={false} />
    </section>
  )
}
