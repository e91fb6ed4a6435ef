import { useState } from 'react'
import { ZoomableView } from '@/common/widgets/picture/ZoomableView.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { usePicture } from '@/plugins/base_ui/widgets/image/usePicture.ts'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './showPicture.module.css'

/** Opens a picture of a text or a question over the screen, where it can be zoomed. */
export function showPicture(context: BuildContext, url: string): void {
  void showModal(context, close => <PictureDialog url={url} onClose={close} />, { motion: 'dialog' })
}

function PictureDialog({ url, onClose }: { url: string; onClose: () => void }) {
  const { address } = usePicture(url)
  const [shape, setShape] = useState<number | null>(null)
  const box: object = { '--shape': shape ?? 1.5 }
  return (
    <div className={styles.dialog}>
      <div className={styles.picture} style={box}>
        {address ? (
          <ZoomableView fit="width">
            <img
              src={address}
              alt=""
              onLoad={({ currentTarget }) =>
                setShape(currentTarget.naturalWidth / currentTarget.naturalHeight)
              }
            />
          </ZoomableView>
        ) : (
          ImageUtils.fill('')
        )}
      </div>
      <button type="button" aria-label="关闭" onClick={() => onClose()}>
        <img src="assets/images/public/icon_close_write_90.png" alt="" className={styles.close} />
      </button>
    </div>
  )
}
