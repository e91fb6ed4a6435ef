import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { DubCover } from '@/pages/expand/widgets/DubCover.tsx'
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
