import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { WriteUtils } from '../WriteUtils.ts'

/** The one picture of a lib; a tap enlarges it. */
export function LibPicture({ url }: { url: string }) {
  const context = useBuildContext()
  const size = ScaleEdgeInset.vlSetWidth(120)
  return (
    <button
      type="button"
      aria-label="图片"
      style={{ display: 'block', width: size, height: size, borderRadius: size / 12, overflow: 'hidden' }}
      onClick={() => WriteUtils.showPicture(context, url)}
    >
      {ImageUtils.setNetWorkImage(url, { width: '100%', height: '100%' })}
    </button>
  )
}
