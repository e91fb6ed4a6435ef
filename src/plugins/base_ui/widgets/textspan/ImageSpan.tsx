import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { ImageSpanInfo } from './ImageSpanInfo.ts'
import styles from './spans.module.css'

interface ImageSpanProps {
  info: ImageSpanInfo
  onTap?: ((info: ImageSpanInfo) => void) | null | undefined
}

/** A picture inside the running text. */
export function ImageSpan({ info, onTap }: ImageSpanProps) {
  const picture = info.isAssets ? <AssetPicture info={info} /> : <RemotePicture info={info} />
  if (!onTap) return picture
  return (
    <button type="button" className={styles.pictureButton} aria-label="图片" onClick={() => onTap(info)}>
      {picture}
    </button>
  )
}

function AssetPicture({ info }: { info: ImageSpanInfo }) {
  const side = info.width === null ? undefined : ScaleEdgeInset.vlSetWidth(info.width)
  return (
    <img className={styles.asset} src={info.fileUrl ?? ''} alt="" style={{ width: side, height: side }} />
  )
}

const tallest = 200

function RemotePicture({ info }: { info: ImageSpanInfo }) {
  const wanted = Math.min(info.height || tallest, tallest)
  // A negative height stands for the picture's own.
  const height = wanted < 0 ? null : ScaleEdgeInset.vlSetWidth(wanted)
  return (
    <span className={styles.picture}>
      {ImageUtils.setNetWorkImage(info.fileUrl, { height, fit: 'contain' })}
    </span>
  )
}
