import { useEffect, useRef, useState } from 'react'
import { openLocalFile } from '@/platform/openLocalFile.ts'
import { PictureCache, type PictureUse } from './PictureCache.ts'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

/** Whoever draws a screen again each second does not ask for a missing picture each time. */
const patience = 5000

export const remotePicture = (url: string): PictureUse => PictureCache.use(new VLCacheNetworkImage(url))

/** A file of the module or of the host. */
export function localPicture(path: string): PictureUse {
  const file = openLocalFile(path)
  return { picture: file.then(({ url }) => url), release: () => void file.then(({ close }) => close()) }
}

/** The address of a picture once it is there. One that has failed is tried again when its screen draws itself anew. */
export function usePicture(
  source: string,
  open: (source: string) => PictureUse = remotePicture,
): { address: string | null; hasFailed: boolean } {
  const [outcome, setOutcome] = useState<{ source: string; address: string | null } | null>(null)
  const [attempt, setAttempt] = useState(0)
  const lastTry = useRef(0)
  const known = outcome?.source === source ? outcome : null

  useEffect(() => {
    const use = open(source)
    let shown = true
    lastTry.current = performance.now()
    const tell = (address: string | null) => {
      if (!shown) return
      lastTry.current = performance.now()
      setOutcome({ source, address })
    }
    use.picture.then(tell, () => tell(null))
    return () => {
      shown = false
      use.release()
    }
  }, [source, open, attempt])

  // Runs each time the screen draws the view.
  useEffect(() => {
    if (known?.address === null && performance.now() - lastTry.current > patience)
      setAttempt(count => count + 1)
  })
  return { address: known?.address ?? null, hasFailed: known?.address === null }
}
