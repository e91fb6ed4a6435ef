import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { AlbumDetailsPage } from './AlbumDetailsPage.tsx'
import { albumsOfModule } from './albumRequests.ts'
import { followCounts } from './followCounts.ts'
import { ListenReadAlbumModel } from './model/ListenReadAlbumModel.ts'
import styles from './WalkManListPage.module.css'
import { CountedCover } from './widget/AlbumCover.tsx'
import { BottomPlayWidget } from './widget/BottomPlayWidget.tsx'
import { CoverCard } from './widget/CoverCard.tsx'

/** All albums of a module. */
export class WalkManListPage extends AppWidget {
  constructor(readonly module: ExamModuleModel) {
    super()
  }

  createState() {
    return new _WalkManListPageState()
  }
}

class _WalkManListPageState extends PagedListState<WalkManListPage, ListenReadAlbumModel> {
  protected readonly emptyText = ''

  override initState(): void {
    super.initState()
    followCounts(this, id => this.list.rows.filter(album => album.id === id))
  }

  protected fetchPage(page: number) {
    const data = { moduleId: this.widget.module.id, needMaterialNum: true, page, pageSize: this.pageSize }
    return this.requestPage(albumsOfModule, data, json => ListenReadAlbumModel.fromJson(json))
  }

  /** The footer alone tells of a module without albums. */
  override async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    await super.vlOnRefreshWhenPullDown(controller)
    if (this.loadDataStatus === 'empty') controller.loadNoData()
  }

  override widgetOfEmpty(): ReactNode {
    return null
  }

  protected card(album: ListenReadAlbumModel): ReactNode {
    const { id, name, introduction, onlineTime, materialNum } = album
    const date = DateUtil.transformDateString(onlineTime, { transformDateFormat: 'yyyy-MM-dd' })
    return (
      <CoverCard
        cover={<CountedCover album={album} />}
        title={name}
        foot={`${date ? `${date}  |  ` : ''}音频数量：${materialNum ?? 0}`}
        onTap={() => void new AlbumDetailsPage(id ?? '').beingPush(this.context)}
      >
        <span className={styles.introduction}>{introduction}</span>
      </CoverCard>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: this.widget.module.name })
    return (
      <Scaffold appBar={appBar} bottomBar={new BottomPlayWidget().toElement()} background={0xfff6f6f6}>
        {super.build()}
      </Scaffold>
    )
  }
}
