import { useState } from 'react'
import { localPicture, remotePicture, usePicture } from '@/plugins/base_ui/widgets/image/usePicture.ts'
import { Spinner } from '@/toolkit/Spinner.tsx'
import styles from './ZoomablePicture.module.css'
import { ZoomableView } from './ZoomableView.tsx'

interface ZoomablePictureProps {
  /** A web address, or the path of a local file. */
  source: string
  onTap?: () => void
}

/** A picture over a dark ground, as large as the space allows, to be zoomed. */
export function ZoomablePicture({ source, onTap }: ZoomablePictureProps) {
  const isRemote = source.toLowerCase().startsWith('http')
  const { address, hasFailed } = usePicture(source, isRemote ? remotePicture : localPicture)
  const [damaged, setDamaged] = useState<string | null>(null)
  if (hasFailed || (address && damaged === address)) {
    return (
      <button type="button" className={styles.state} onClick={onTap}>
        图片加载失败
      </button>
    )
  }
  if (!address) {
    return (
      <div className={`${styles.state} ${styles.loading}`} role="progressbar" aria-label="加载中">
        <Spinner />
      </div>
    )
  }
  return (
    <ZoomableView most={{ ofCover: 3 }} {...(onTap && { onTap })}>
      <img src={address} alt="" onError={() => setDamaged(address)} />
    </ZoomableView>
  )
}
