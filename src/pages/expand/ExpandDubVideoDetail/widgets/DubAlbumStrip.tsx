import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './DubAlbumStrip.module.css'

interface DubAlbumStripProps {
  materials: readonly ExpandDubVideoMaterialModel[]
  onTapTitle: () => void
  onTap: (material: ExpandDubVideoMaterialModel) => void
}

/** The other videos of an album, in a row that can be pushed. */
export function DubAlbumStrip({ materials, onTapTitle, onTap }: DubAlbumStripProps) {
  return (
    <section className={styles.album}>
      <button type="button" className={styles.title} onClick={onTapTitle}>
        视频专辑({materials.length})
        <img src="assets/images/icon_right_gray_18.png" alt="" />
      </button>
      <div className={styles.row}>
        {materials.map(material => (
          <button key={material.materialId} type="button" onClick={() => onTap(material)}>
            <DubCover {...material} />
            <span className={styles.name}>{material.title}</span>
          </button>
        ))}
      </div>
    </section>
  )
}

interface DubCoverProps {
  coverUrl: string | null
  sentenceCount: number | null
  /** In seconds. */
  videoDuration: number | null
}

/** The picture of a video to dub, with how much there is to say in it. It fills the width that it is given. */
export function DubCover({ coverUrl, sentenceCount, videoDuration }: DubCoverProps) {
  return (
    <span className={styles.cover}>
      {ImageUtils.setNetWorkImage(coverUrl, {
        defaultImage: 'assets/images/ic_default_avatar.png',
        width: '100%',
        height: '100%',
        fit: 'cover',
      })}
      <span className={styles.figures}>
        <img src="assets/images/public/icon_麦克风_white.png" alt="" />
        <span>{sentenceCount ?? 0}句</span>
        <time>{VLString.timeStringByDuration(VLDuration.seconds(videoDuration ?? 0))}</time>
      </span>
    </span>
  )
}
