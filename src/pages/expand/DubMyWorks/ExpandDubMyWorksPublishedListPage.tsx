import type { ReactNode } from 'react'
import { openScreen } from '@/common/utils/openScreen.ts'
import { VelmoWidget } from '@/plugins/base_kit/base/extension/VelmoWidget.ts'
import { dubDestinations } from '../dubDestinations.ts'
import type { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { FooterButton } from '../video/FilmFooter.tsx'
import { ExpandDubWidgets } from '../widgets/ExpandDubWidgets.tsx'
import { WorksListPage, WorksListState } from './WorksListState.tsx'

/** The pupil's dubs that others can see. */
export class ExpandDubMyWorksPublishedListPage extends WorksListPage {
  createState() {
    return new ExpandDubMyWorksPublishedListPageState()
  }
}

/** Larger texts make the card higher, up to here. */
const mostTextScale = 1.1

class ExpandDubMyWorksPublishedListPageState extends WorksListState<ExpandDubMyWorksPublishedListPage> {
  protected readonly publish = 1

  protected itemOf(work: ExpandDubWorksModel): ReactNode {
    return ExpandDubWidgets.videoItemWidgetWithUserDetailAndLiked(work, {
      backgroundColor: 0xfff6f6f9,
      textScaleFactor: VelmoWidget.limitingTextScaleFactor(this.widget, this.context, mostTextScale),
    })
  }

  protected actions(): ReactNode {
    return <FooterButton text="删除作品" look="warning" onTap={this._deleteHandle} />
  }

  protected open(work: ExpandDubWorksModel): void {
    const { moduleKey, isLocked } = this.widget
    void openScreen(this.context, dubDestinations.publishedWork({ moduleKey, work, locked: isLocked }))
  }
}
