import { useEffect } from 'react'
import { PictureCache } from './PictureCache.ts'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

/** Keeps remote pictures ready that another moment will show. */
export function usePictures(urls: readonly (string | null)[]): void {
  const list = urls.filter(url => url?.includes('http')).join('\n')
  useEffect(() => {
    const uses = list.split('\n').map(url => url && PictureCache.use(new VLCacheNetworkImage(url)))
    return () => {
      for (const use of uses) if (use) use.release()
    }
  }, [list])
}
