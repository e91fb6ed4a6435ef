import type { ReactNode } from 'react'
import { PictureCache } from './PictureCache.ts'
import { usePicture } from './usePicture.ts'

interface Props {
  url: string
  show(address: string): ReactNode
  /** Stands in while the picture loads, and as long as it cannot be had. */
  placeholder: ReactNode
}

export function NetworkPicture({ url, show, placeholder }: Props) {
  const address = usePicture(url).address ?? PictureCache.find(url)
  return address ? show(address) : placeholder
}
