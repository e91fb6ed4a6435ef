import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { WriteUtils } from '../WriteUtils.ts'
import styles from './LibPicture.module.css'

/** The one picture that a lib may have; a tap enlarges it. */
export function LibPicture({ lib }: { lib: WrittenLibModel }) {
  const context = useBuildContext()
  const url = lib.titleType?.textFileUrl
  if (!VLString.isNotEmpty(url)) return null
  return (
    <button
      type="button"
      aria-label="图片"
      className={styles.picture}
      onClick={() => WriteUtils.showPicture(context, url)}
    >
      {ImageUtils.setNetWorkImage(url, { width: '100%', height: '100%' })}
    </button>
  )
}
