import type { ReactNode } from 'react'
import { openScreen } from '@/common/utils/openScreen.ts'
import { dubDestinations } from '../dubDestinations.ts'
import type { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { FooterButton } from '../video/FilmFooter.tsx'
import { ExpandDubWidgets } from '../widgets/ExpandDubWidgets.tsx'
import { WorksListPage, WorksListState } from './WorksListState.tsx'

/** The dubs that only the pupil can see. */
export class ExpandDubMyWorksUnpublishedListPage extends WorksListPage {
  createState() {
    return new ExpandDubMyWorksUnpublishedListPageState()
  }
}

class ExpandDubMyWorksUnpublishedListPageState extends WorksListState<ExpandDubMyWorksUnpublishedListPage> {
  protected readonly publish = 0

  protected itemOf(work: ExpandDubWorksModel): ReactNode {
    return ExpandDubWidgets.videoItemWidgetWithDate(work)
  }

  protected actions(): ReactNode {
    return (
      <>
        <FooterButton text="删除作品" look="warning" onTap={this._deleteHandle} />
        <FooterButton text="发布作品" onTap={() => void this._publishHandle()} />
      </>
    )
  }

  protected open(work: ExpandDubWorksModel): void {
    const { moduleKey, isLocked } = this.widget
    void openScreen(this.context, dubDestinations.unpublishedWork({ moduleKey, work, locked: isLocked }))
  }
}
