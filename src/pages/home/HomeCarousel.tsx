import { BannerView } from '@/common/widgets/BannerView.tsx'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { usePictures } from '@/plugins/base_ui/widgets/image/usePictures.ts'
import type { BannerImageList } from '@/publicModel/BannerImageList.ts'
import styles from './HomeCarousel.module.css'
import { HomeEvent } from './HomeEvent.tsx'
import { openBanner } from './openBanner.ts'

interface HomeCarouselProps {
  banners: readonly BannerImageList[]
  /** They take the place of the banners. */
  activities: readonly EventsTaskModel[]
}

/** A share of the width of the content, which is that of the screen up to a limit and without the margins. */
const heightOf = (share: number) => `calc((min(100vw, 40rem) - 1.875rem) * ${share})`

function Banner({ banner }: { banner: BannerImageList }) {
  const picture = ImageUtils.fill(banner.photoUrl)
  return (
    <button
      type="button"
      aria-label={banner.name ?? ''}
      className={styles.banner}
      onClick={() => openBanner(banner)}
    >
      {picture}
    </button>
  )
}

/** The running events, or else the banners of the product. */
export function HomeCarousel({ banners, activities }: HomeCarouselProps) {
  const hasEvents = activities.length > 0
  usePictures(hasEvents ? activities.map(event => event.coverUrl) : banners.map(banner => banner.photoUrl))
  const items = hasEvents
    ? activities.map(event => <HomeEvent key={event.id} event={event} />)
    : banners.map((banner, index) => <Banner key={index} banner={banner} />)
  if (items.length === 0) return null
  return new BannerView(items, heightOf(hasEvents ? 1 / 2.68 : 0.26087), {
    indicatorAlignment: hasEvents ? 'bottomRight' : 'bottomCenter',
  }).toElement()
}
