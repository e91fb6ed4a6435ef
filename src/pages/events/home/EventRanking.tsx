import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EventListWorksWidget } from '@/pages/events/widgets/EventListWorksWidget.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import type { TabController } from '@/toolkit/TabController.ts'
import styles from './EventRanking.module.css'

export interface RankingProps {
  /** The best first. */
  works: readonly EventsWorksModel[]
  eventTask: EventsTaskModel
  /** Where a pupil comes from. */
  subtitleOf: (work: EventsWorksModel) => string | null
  onTap: (work: EventsWorksModel) => void
}

interface EventRankingProps extends RankingProps {
  controller: TabController
  onTapTab: () => void
  onTapRules: () => void
}

/** They stand on the podium. */
const podium = 3

/** The ranking of an event from the fourth place on. */
export function EventRanking(props: EventRankingProps) {
  const { works, eventTask, subtitleOf, onTap, controller, onTapTab, onTapRules } = props
  const scale = ScaleEdgeInset.vlSetWidth
  const rowOf = (index: number) => {
    const work = works[index]
    if (!work) return null
    const subtitle = subtitleOf(work)
    return <EventListWorksWidget {...{ work, eventTask, subtitle, index }} onTap={() => onTap(work)} />
  }
  return (
    <section className={styles.ranking}>
      <div className={styles.head}>
        <TabBar
          controller={controller}
          tabs={['全部榜单', '同校榜单']}
          onTap={onTapTab}
          indicator={
            <TmdTabIndicator borderSide={{ color: 0xfff87858, width: scale(3) }} width={scale(24)} />
          }
        />
        <button type="button" aria-label="活动说明" className={styles.rules} onClick={onTapRules}>
          <img src="assets/images/events/ic_提示.png" alt="" />
        </button>
      </div>
      <ListView itemCount={Math.max(0, works.length - podium)} itemBuilder={index => rowOf(index + podium)} />
      {works.length <= podium && (
        <div className={styles.vacant}>
          <img src="assets/images/events/活动榜单_榜上无人.png" alt="" />
          榜单空缺，快快参赛吧~
        </div>
      )}
    </section>
  )
}
