import type { CSSProperties, ReactNode } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { argbToCss } from '@/toolkit/color.ts'
import styles from './ImageUtils.module.css'
import { NetworkPicture } from './NetworkPicture.tsx'

/** Logical pixels, or a share of the surroundings such as "100%". */
type Length = number | string

interface PictureOptions {
  /** Shown when the address is no web address. */
  defaultImage?: string
  fit?: CSSProperties['objectFit']
  width?: Length | null
  height?: Length | null
}

interface FrameOptions {
  bgColor?: number | null
  borderColor?: number | null
  /** Not scaled, unlike the radius. */
  borderWidth?: number
  radius?: number
  width?: Length | null
  height?: Length | null
}

const colorOf = (color: number | null | undefined) => (color == null ? 'transparent' : argbToCss(color))

const placeholder = 'assets/images/public/icon_image_load_default.png'

const picture = (address: string, style: CSSProperties) => (
  <img src={address} alt="" className={styles.picture} style={style} />
)

export class ImageUtils {
  /** A remote picture, kept on the phone from its first showing on. Without a size it takes its own. */
  static setNetWorkImage(
    url: string | null | undefined,
    { defaultImage = placeholder, fit, width, height }: PictureOptions = {},
  ): ReactNode {
    const box = (fallback: CSSProperties['objectFit']): CSSProperties => ({
      width: width ?? 30,
      height: height ?? 30,
      objectFit: fit ?? fallback,
    })
    if (!url?.toLowerCase().includes('http')) return picture(defaultImage, box('fill'))
    const own = { ...box('cover'), width: width ?? undefined, height: height ?? undefined }
    return (
      <NetworkPicture
        url={url}
        placeholder={picture(placeholder, box('cover'))}
        show={address => picture(address, width == null ? { ...own, maxWidth: '100%' } : own)}
      />
    )
  }

  /** The same, as large as its place. Whatever reaches beyond that is cut off. */
  static fill(url: string | null | undefined, defaultImage = placeholder): ReactNode {
    return ImageUtils.setNetWorkImage(url, { defaultImage, fit: 'cover', width: '100%', height: '100%' })
  }

  /** A view with round corners in a box, which may have a border and a background. */
  static createRoundedImageWithBorder(
    child: ReactNode,
    { bgColor, borderColor, borderWidth = 0, radius = 0, width, height }: FrameOptions = {},
  ): ReactNode {
    const box = {
      width: width ?? 'fit-content',
      height: height ?? undefined,
      background: colorOf(bgColor),
      borderWidth,
      borderColor: colorOf(borderColor),
      borderRadius: ScaleEdgeInset.vlSetWidth(radius + borderWidth),
    }
    return (
      <div className={styles.box} style={box}>
        <div className={styles.clip} style={{ borderRadius: ScaleEdgeInset.vlSetWidth(radius) }}>
          {child}
        </div>
      </div>
    )
  }
}
