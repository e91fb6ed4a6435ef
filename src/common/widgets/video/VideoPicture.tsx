import { useLayoutEffect, useRef } from 'react'
import styles from './VideoPicture.module.css'
import type { VLVideoPlayerController } from './VLVideoPlayerController.ts'

/** Where a video is seen. The view on the uppermost screen has it. */
export function VideoPicture({ controller }: { controller: VLVideoPlayerController }) {
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => (place.current ? controller.show(place.current) : undefined), [controller])
  return <div ref={place} className={styles.picture} />
}
