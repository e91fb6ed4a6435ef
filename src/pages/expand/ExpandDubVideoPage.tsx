import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { openScreen } from '@/common/utils/openScreen.ts'
import { FloatingHeader } from '@/common/widgets/FloatingHeader.tsx'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import type { JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { EnrollmentYearWithDifficultyItem } from '@/publicModel/EnrollmentYearWithDifficultyItem.ts'
import { TagCategoryItem } from '@/publicModel/TagCategoryItem.ts'
import type { TagCategorySubTagItem } from '@/publicModel/TagCategorySubTagItem.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { CatalogueFilter } from './CatalogueFilter.ts'
import styles from './ExpandDubVideoPage.module.css'
import { DataParamItem } from './models/DataParamItem.ts'
import { ExpandDubVideoMaterialModel } from './models/ExpandDubVideoMaterialModel.ts'
import { DubAlbumRow } from './widgets/DubAlbumRow.tsx'
import { DubVideoGrid } from './widgets/DubVideoGrid.tsx'
import {
  type ConditionItem,
  ExpandDubVideoConditionPickTextbooksWidget,
  ExpandDubVideoConditionPickThemesWidget,
  ExpandDubVideoConditionPickTypesWidget,
  type ShowCondition,
} from './widgets/ExpandDubVideoCondition.tsx'
import { ExpandPageFlexibleSpaceBar } from './widgets/ExpandPageFlexibleSpaceBar.tsx'
import { FilterBar } from './widgets/FilterBar.tsx'

/** All videos of a module for dubbing, which the pupil can filter. */
export class ExpandDubVideoPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly module: ExamModuleModel,
    /** The pupil may not dub. */
    readonly isLocked = false,
  ) {
    super({ moduleKey })
  }

  createState() {
    return new ExpandDubVideoPageState()
  }
}

/** Of the row of albums, and of the title and the filters below it, in design lengths. */
const heights = { albums: 240, noAlbums: 10, filters: 92, foldedFilters: 82 }

/** A kind of film as the editors have entered it: a number, or a text. */
const themeType = ({ value }: DataParamItem) => (/^[+-]?\d+$/.test(value) ? Number(value) : value)

export class ExpandDubVideoPageState extends PagedState<ExpandDubVideoPage, ExpandDubVideoMaterialModel> {
  protected override readonly pageName = PageName.allDub
  private readonly _types = new CatalogueFilter<DataParamItem>('类型')
  private readonly _difficulties = new CatalogueFilter<EnrollmentYearWithDifficultyItem>('难度')
  private readonly _topics = new CatalogueFilter<TagCategorySubTagItem>('话题')

  override initState(): void {
    super.initState()
    this._difficulties.options = EnrollmentYearWithDifficultyItem.allEnrollmentYearWithGradeItems
  }

  protected fetchPage(page: number) {
    const filters = {
      difficultyList: this._difficulties.picked.map(({ difficulty }) => difficulty.value),
      tagIds: this._topics.picked.map(({ id }) => id),
      themeTypes: this._types.picked.map(themeType),
    }
    const used = Object.entries(filters).filter(([, values]) => values.length > 0)
    const data = {
      moduleId: this.widget.module.id,
      page,
      pageSize: this.pageSize,
      ...Object.fromEntries(used),
    }
    const path = '/apiv2/student/dub/findSimpleVideoByModule'
    return this.requestPage(path, data, json => ExpandDubVideoMaterialModel.fromJson(json))
  }

  private readonly _requestThemes = async (): Promise<TagCategorySubTagItem[]> => {
    const path = '/apiv2/student/tagCategory/listAllWithTag'
    const categories = await this._request(path, { tagCategoryType: 7 })
    return readList(categories, json => TagCategoryItem.fromJson(json)).flatMap(({ tags }) => tags ?? [])
  }

  private readonly _requestTypes = async (): Promise<DataParamItem[]> => {
    const path = '/apiv2/student/common/dict/findListByParam'
    return readList(await this._request(path, { param: 'video_theme_type' }), json =>
      DataParamItem.fromJson(json),
    )
  }

  private async _request(path: string, data: JsonMap): Promise<unknown> {
    return (await this.postTask(new VLDioRequestTask({ path, data }), { returnSuccessOnly: true })).data
  }

  private readonly _selectType = () =>
    this._select(this._types, this._requestTypes, ExpandDubVideoConditionPickTypesWidget.show)

  private readonly _selectTheme = () =>
    this._select(this._topics, this._requestThemes, ExpandDubVideoConditionPickThemesWidget.show)

  private readonly _selectTextbooks = () => {
    const apply = this._applierOf(this._difficulties)
    const items = this._difficulties.options ?? []
    ExpandDubVideoConditionPickTextbooksWidget.show(this.context, items, apply, apply)
  }

  /** The sheet marks copies, which are forgotten when the pupil leaves it. */
  private async _select<Item extends ConditionItem & { copyWith(isPicked: boolean): Item }>(
    filter: CatalogueFilter<Item>,
    request: () => Promise<Item[]>,
    show: ShowCondition<Item>,
  ) {
    try {
      filter.options ??= await request()
    } catch (error) {
      return this.tellFailure(error)
    }
    const copies = filter.options.map(item => item.copyWith(item.isPicked))
    const apply = this._applierOf(filter)
    if (this.isOpen && copies.length > 0) show(this.context, copies, apply, apply)
  }

  /** Also applies an unchanged choice: the pupil sees that something happens. */
  private _applierOf<Item extends ConditionItem>(filter: CatalogueFilter<Item>) {
    return (items: Item[]) => {
      this.setState(() => filter.apply(items))
      this.reload()
    }
  }

  private readonly _isLocked = () => this.widget.isLocked

  private readonly _openWorks = () => {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    void openScreen(this.context, async () => {
      const { ExpandDubMyWorksPage } = await import('./DubMyWorks/ExpandDubMyWorksPage.tsx')
      return new ExpandDubMyWorksPage(ModuleKey.dubPracticeNew, this.widget.isLocked)
    })
  }

  override build(): ReactNode {
    const works = (
      <button type="button" className={styles.works} onClick={this._openWorks}>
        我的作品
      </button>
    )
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '配音视频', actions: [works] })
    const retry = () => this.refreshController.requestRefresh()
    return (
      <Scaffold appBar={appBar}>
        {this.vlRefresher(
          <>
            {this._header()}
            {this.widgetOfLoadDataStatus({ onTapTry: retry })}
          </>,
          { enablePullUp: this.list.rows.length > 0 },
        )}
      </Scaffold>
    )
  }

  private _header(): ReactNode {
    const { module } = this.widget
    const albums = module.dubAlbumList ?? []
    const scale = ScaleEdgeInset.vlSetWidth
    const most = scale(albums.length > 0 ? heights.albums : heights.noAlbums)
    return (
      <FloatingHeader
        height={most + scale(heights.filters)}
        foldingHeight={most + scale(heights.filters - heights.foldedFilters)}
      >
        <div style={{ height: most }}>
          <ExpandPageFlexibleSpaceBar
            extents={{ now: most, least: 0, most }}
            collapseMode="pin"
            stretchModes={['fadeTitle', 'zoomBackground']}
            background={
              albums.length > 0 && (
                <div className={styles.albums}>
                  <DubAlbumRow module={module} isLocked={this._isLocked} />
                </div>
              )
            }
          />
        </div>
        <FilterBar
          filters={[
            { filter: this._types, onTap: () => void this._selectType() },
            { filter: this._difficulties, onTap: this._selectTextbooks },
            { filter: this._topics, onTap: () => void this._selectTheme() },
          ]}
        />
      </FloatingHeader>
    )
  }

  override widgetOfContent(): ReactNode {
    return <DubVideoGrid materials={this.list.rows} isLocked={this._isLocked} />
  }

  /** Right below the filters, where it is seen. */
  override widgetOfLoadError(action?: () => void): ReactNode {
    return <div className={styles.failure}>{super.widgetOfLoadError(action)}</div>
  }

  override widgetOfEmpty(): ReactNode {
    return (
      <div className={styles.empty}>
        <img src="assets/images/public/icon_alert_scare_01.png" alt="" />
        找不到资源，修改下筛选条件试试
      </div>
    )
  }
}
