import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from '@/pages/events/models/EventsWorksUpdatedEventNotification.ts'
import { UserData } from '@/publicModel/UserData.ts'
import styles from './EntryLikes.module.css'

const thumbs = {
  row: {
    liked: 'assets/images/events/ic_zan_sel_yellow.png',
    other: 'assets/images/events/ic_zan_gray.png',
  },
  cover: {
    liked: 'assets/images/events/ic_zan_sel.png',
    other: 'assets/images/events/ic_zan.png',
  },
}

/** How many like an entry, and the thumb to do so too. */
export class EntryLikes extends AppWidget {
  constructor(
    readonly work: EventsWorksModel,
    readonly eventTask: EventsTaskModel,
    /** On what it lies. */
    readonly place: keyof typeof thumbs = 'row',
  ) {
    super()
  }

  createState() {
    return new EntryLikesState()
  }
}

class EntryLikesState extends AppWidgetState<EntryLikes> {
  private readonly _like = async () => {
    const { work, eventTask } = this.widget
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    if (!(await work.likeOrNot(eventTask, !work.likesFlag, UserData.loggedUserData))) return
    this.setState()
    // The lists below this one may have the entry, too.
    const news = { eventTask, materialId: work.materialId, worksModel: work, isLikesChanged: true }
    new EventsWorksUpdatedEventNotification(news).fireEvent()
  }

  override build(): ReactNode {
    const { work, place } = this.widget
    const isLiked = work.likesFlag === true
    return (
      <button
        type="button"
        aria-label={`点赞 ${work.userName ?? ''}`}
        aria-pressed={isLiked}
        className={`${styles.likes} ${place === 'cover' ? styles.onCover : ''}`}
        onClick={() => void this._like()}
      >
        <img src={thumbs[place][isLiked ? 'liked' : 'other']} alt="" />
        {work.totalLikes ?? 0}
      </button>
    )
  }
}
