import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import type { EventsWorksModel } from '@/pages/events/models/EventsWorksModel.ts'
import { EntryLikes } from '@/pages/events/widgets/EntryLikes.tsx'
import { EntryStars } from '@/pages/events/widgets/EntryStars.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { RankingProps } from './EventRanking.tsx'
import styles from './Podium.module.css'

const places = {
  first: {
    stage: 'assets/images/events/活动榜单_no1_taizi.png',
    emptyStage: 'assets/images/events/活动榜单_no1_taizi_空.png',
    decoration: 'assets/images/events/活动榜单_no1_zs.png',
    medal: 'assets/images/events/活动榜单_no1.png',
    color: '#ffc53d',
  },
  second: {
    stage: 'assets/images/events/活动榜单_no2_taizi.png',
    // That of the third, from the other side.
    emptyStage: 'assets/images/events/活动榜单_no3_taizi_空.png',
    decoration: 'assets/images/events/活动榜单_no2_zs.png',
    medal: 'assets/images/events/活动榜单_no2.png',
    color: '#8fb8e8',
  },
  third: {
    stage: 'assets/images/events/活动榜单_no3_taizi.png',
    emptyStage: 'assets/images/events/活动榜单_no3_taizi_空.png',
    decoration: 'assets/images/events/活动榜单_no3_zs.png',
    medal: 'assets/images/events/活动榜单_no3.png',
    color: '#d99a6c',
  },
}

type Place = keyof typeof places

/** The best three of an event. Where somebody is missing the place is free. */
export function Podium({ works: [first, second, third], ...ranking }: RankingProps) {
  return (
    <section className={styles.podium}>
      <PlaceOnPodium {...ranking} place="second" work={second} />
      <PlaceOnPodium {...ranking} place="first" work={first} />
      <PlaceOnPodium {...ranking} place="third" work={third} />
    </section>
  )
}

interface PlaceProps extends Omit<RankingProps, 'works'> {
  place: Place
  work: EventsWorksModel | undefined
}

function PlaceOnPodium({ place, work, eventTask, subtitleOf, onTap }: PlaceProps) {
  const { stage, emptyStage, decoration, medal, color } = places[place]
  const isMirrored = !work && place === 'second'
  const isOwn = work?.userId != null && work.userId === UserData.loggedUserData?.id
  return (
    <div className={[styles.place, styles[place], work ? '' : styles.empty].join(' ')}>
      <img
        src={work ? stage : emptyStage}
        alt=""
        className={`${styles.stage} ${isMirrored ? styles.mirrored : ''}`}
      />
      <img src={decoration} alt="" className={styles.decoration} />
      <span className={styles.photo} style={{ borderColor: color }}>
        {work ? (
          <HeadPhoto url={work.headPhotoUrl} />
        ) : (
          <HeadPhoto url={null} fallback="assets/images/events/活动榜单_头像_空.png" />
        )}
        {isOwn && <img src="assets/images/events/活动榜单_ic_我.png" alt="我" className={styles.me} />}
      </span>
      <img src={medal} alt="" className={styles.medal} />
      {work ? (
        <>
          <button type="button" className={styles.open} onClick={() => onTap(work)}>
            <strong>{work.userName}</strong>
            <span>{subtitleOf(work)}</span>
          </button>
          <span className={styles.marks}>
            <EntryStars score={work.score} size={9} />
            {new EntryLikes(work, eventTask).toElement()}
          </span>
        </>
      ) : (
        <p className={styles.free}>虚位以待</p>
      )}
    </div>
  )
}
