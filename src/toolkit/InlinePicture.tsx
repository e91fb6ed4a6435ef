import { useId, useMemo } from 'react'
import styles from './InlinePicture.module.css'

interface InlinePictureProps {
  /** A picture of the module. */
  src: string
  className?: string | undefined
}

/** What the build makes of a small drawing. */
const inlined = 'data:image/svg+xml,'

/** With names of its own for the parts that refer to each other, as another picture may use the same ones. */
const markupOf = (src: string, id: string) =>
  decodeURIComponent(src.slice(inlined.length)).replace(/(\bid=["']|url\(#)/g, `$1${id}`)

/**
 * A drawing in the page itself, as wide as its class says. The browser makes a document of its own for every
 * drawing in an `img`, which on a cheap phone takes longer than all else about a small icon.
 */
export function InlinePicture({ src, className = '' }: InlinePictureProps) {
  const id = useId()
  const html = useMemo(() => (src.startsWith(inlined) ? { __html: markupOf(src, id) } : null), [src, id])
  if (!html) return <img src={src} alt="" className={className} />
  return <span aria-hidden className={`${styles.picture} ${className}`} dangerouslySetInnerHTML={html} />
}
