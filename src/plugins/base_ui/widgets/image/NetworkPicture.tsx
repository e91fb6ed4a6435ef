import { type ReactNode, useEffect, useState } from 'react'
import { PictureCache } from './PictureCache.ts'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

interface Props {
  url: string
  show(address: string): ReactNode
  /** Stands in while the picture loads, and for good when it cannot be had. */
  placeholder: ReactNode
}

export function NetworkPicture({ url, show, placeholder }: Props) {
  const [loaded, setLoaded] = useState({ url: '', address: '' })
  useEffect(() => {
    const use = PictureCache.use(new VLCacheNetworkImage(url))
    let shown = true
    use.picture.then(
      address => shown && setLoaded({ url, address }),
      () => {},
    )
    return () => {
      shown = false
      use.release()
    }
  }, [url])
  const address = loaded.url === url ? loaded.address : PictureCache.find(url)
  return address ? show(address) : placeholder
}
