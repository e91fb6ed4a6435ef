import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'

/** One kind of the pupil's favourites. */
export abstract class FavoritesState<
  W extends AppWidget,
  Row extends { readonly id: string | null },
> extends PagedState<W, Row> {
  constructor(
    private readonly path: string,
    private readonly readRow: (json: unknown) => Row | null,
  ) {
    super()
  }

  protected fetchPage(page: number) {
    const data = { studentId: this.owner, page, pageSize: this.pageSize }
    return this.requestPage(this.path, data, this.readRow)
  }

  /** Also of an empty list the footer tells the end, which is all that shows then. */
  override async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await super.vlOnRefreshWhenPullDown(controller)
    if (this.loadDataStatus !== 'failure' && !this.list.mayFollow) controller.loadNoData()
  }

  override widgetOfEmpty(): ReactNode {
    return null
  }
}
