import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './DubCover.module.css'

interface DubCoverProps {
  coverUrl: string | null
  sentenceCount: number | null
  /** In seconds. */
  videoDuration: number | null
}

/** The picture of a video to dub, with how much there is to say in it. It fills its place, and is 3:2 without a height. */
export function DubCover({ coverUrl, sentenceCount, videoDuration }: DubCoverProps) {
  return (
    <span className={styles.cover}>
      {ImageUtils.fill(coverUrl, 'assets/images/ic_default_avatar.png')}
      <span className={styles.figures}>
        <img src="assets/images/public/icon_麦克风_white.png" alt="" />
        <span>{sentenceCount ?? 0}句</span>
        <time>{VLString.timeStringByDuration(VLDuration.seconds(videoDuration ?? 0))}</time>
      </span>
    </span>
  )
}
