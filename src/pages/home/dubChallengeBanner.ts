import type { BannerImageList } from '@/publicModel/BannerImageList.ts'

/** The picture of the dubbing challenge and its video. The home tab finds it among its banners. */
export const dubChallengeBanner: { current: BannerImageList | null } = { current: null }
