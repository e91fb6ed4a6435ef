import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FavoriteChanged } from '@/common/events/FavoriteChanged.ts'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'

/** One kind of the pupil's favourites. */
export abstract class FavoritesState<
  W extends AppWidget,
  Row extends { readonly id: string | null },
> extends PagedState<W, Row> {
  protected override readonly tellsEnd = 'always'

  constructor(
    private readonly contentType: string,
    private readonly path: string,
    private readonly readRow: (json: unknown) => Row | null,
  ) {
    super()
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FavoriteChanged, 'favorites', ({ contentType, id, isPresent }) => {
      if (contentType === this.contentType) this.follow(id, isPresent)
    })
  }

  protected fetchPage(page: number) {
    const data = { studentId: this.owner, page, pageSize: this.pageSize }
    return this.requestPage(this.path, data, this.readRow)
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无收藏')
  }
}
