import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { WalkManAddSubscribeNum } from '@/common/events/WalkManAddSubscribeNum.ts'
import { WalkManMaterialAddPlayNum } from '@/common/events/WalkManMaterialAddPlayNum.ts'

interface CountedAlbum {
  id: string | null
  playNum: number | null
  subscribeNum: number | null
}

/** A count that the server has changed, without asking again. */
const changedCount = (count: number | null, change: number) => Math.max(0, (count ?? 0) + change)

/** Keeps the counts of the albums that a page shows right, while others are played and subscribed to. */
export function followCounts(
  page: Parameters<typeof vlAddEventBusListen>[0] & { setState(change: () => void): void },
  albumsOf: (id: string) => readonly CountedAlbum[],
): void {
  vlAddEventBusListen(page, WalkManMaterialAddPlayNum, 'plays', ({ albumId }) =>
    page.setState(() => {
      for (const album of albumsOf(albumId)) album.playNum = changedCount(album.playNum, 1)
    }),
  )
  vlAddEventBusListen(page, WalkManAddSubscribeNum, 'subscribers', ({ id, change }) =>
    page.setState(() => {
      for (const album of albumsOf(id)) album.subscribeNum = changedCount(album.subscribeNum, change)
    }),
  )
}
