import type { ExpandDubAlbumModel } from '@/pages/expand/models/ExpandDubAlbumModel.ts'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { openMaterial } from '@/pages/expand/openMaterial.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { DubCover } from './DubCover.tsx'
import styles from './DubVideoGrid.module.css'

interface DubVideoGridProps {
  materials: readonly ExpandDubVideoMaterialModel[]
  /** Whether the pupil may not dub them, asked at the tap. */
  isLocked?: () => boolean
  /** To which they belong. */
  dubAlbum?: ExpandDubAlbumModel
  titleLines?: 1 | 2
}

/** Videos to dub, two a row. Their titles have the colour of the page. */
export function DubVideoGrid({
  materials,
  isLocked = () => false,
  dubAlbum,
  titleLines = 1,
}: DubVideoGridProps) {
  const context = useBuildContext()
  const open = (material: ExpandDubVideoMaterialModel) =>
    void openMaterial(context, material, { locked: isLocked(), ...(dubAlbum ? { dubAlbum } : {}) })
  const card = (material: ExpandDubVideoMaterialModel | undefined) =>
    material && (
      <button type="button" className={styles.card} onClick={() => open(material)}>
        <DubCover {...material} />
        <span className={titleLines === 1 ? styles.title : styles.twoLines}>{material.title}</span>
      </button>
    )
  return (
    <div className={styles.grid}>
      <ListView
        itemCount={materials.length}
        columns={2}
        gap={ScaleEdgeInset.vlSetWidth(15)}
        itemBuilder={index => card(materials[index])}
      />
    </div>
  )
}
