import type { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

export interface PictureUse {
  /** The address under which an `img` shows it. */
  picture: Promise<string>
  release(): void
}

interface Entry {
  picture: Promise<string>
  /** The object URL, null while the picture loads. */
  address: string | null
  users: number
  rest: ReturnType<typeof setTimeout> | undefined
}

/** How long an unused picture stays, so that a list that scrolls back shows it at once. */
const restTime = 10_000

const entries = new Map<string, Entry>()

function open(image: VLCacheNetworkImage): Entry {
  const entry: Entry = { picture: image.load(), address: null, users: 0, rest: undefined }
  entries.set(image.url, entry)
  entry.picture.then(
    address => {
      entry.address = address
    },
    // Forgotten, so that the next view of the picture tries again.
    () => entries.delete(image.url),
  )
  return entry
}

function close(url: string, entry: Entry) {
  if (entries.get(url) === entry) entries.delete(url)
  void entry.picture.then(URL.revokeObjectURL, () => {})
}

/** The pictures in memory: each is decoded once for all views that show it, and released when none does. */
export const PictureCache = {
  /** The object URL of a picture that is there already. */
  find: (url: string): string | null => entries.get(url)?.address ?? null,

  use(image: VLCacheNetworkImage): PictureUse {
    const entry = entries.get(image.url) ?? open(image)
    entry.users += 1
    clearTimeout(entry.rest)
    return {
      picture: entry.picture,
      release() {
        entry.users -= 1
        if (entry.users === 0) entry.rest = setTimeout(() => close(image.url, entry), restTime)
      },
    }
  },
}
