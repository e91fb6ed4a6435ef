import type { ReactNode, UIEvent } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { CommonPageWidget } from '@/common/base/CommonPageWidget.tsx'
import type { CommonAppBarState } from '@/common/widgets/CommonAppBar.tsx'
import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'
import { albumsOfModule } from './albumRequests.ts'
import { followCounts } from './followCounts.ts'
import { AlbumSection } from './home/AlbumSection.tsx'
import { RecentAlbums } from './home/RecentAlbums.tsx'
import { AlbumDetailsModel } from './model/AlbumDetailsModel.ts'
import { ListenReadAlbumModel } from './model/ListenReadAlbumModel.ts'
import styles from './WalkManPage.module.css'
import { BottomPlayWidget } from './widget/BottomPlayWidget.tsx'

interface Section {
  module: ExamModuleModel
  albums: readonly ListenReadAlbumModel[]
}

/** A page that has just closed may still be writing down what was heard. */
const settleTime = 400
/** How far the content is scrolled when the app bar has its full colour. */
const fullAt = 50

/** One, two or three rows of three, as the last figure of the module's number says. */
function albumCountOf({ seq }: ExamModuleModel): number {
  const figure = (((seq ?? 0) % 10) + 10) % 10
  return figure === 6 || figure === 9 ? figure : 3
}

/** The entrance to the listening player: what the pupil has heard last, and the albums of each module. */
export class WalkManPage extends AppWidget {
  /** The parent of the modules. */
  constructor(readonly module: ExamModuleModel) {
    super()
  }

  createState() {
    return new _WalkManPageState()
  }
}

class _WalkManPageState extends AppWidgetStateNetRequest<WalkManPage> {
  private readonly appBar = new GlobalKey<CommonAppBarState>()
  private sections: Section[] = []
  private recent: readonly AlbumDetailsModel[] = []

  override initState(): void {
    super.initState()
    followCounts(this, id =>
      this.sections.flatMap(({ albums }) => albums.find(album => album.id === id) ?? []),
    )
    void this._queryListeningCache()
    void this._getModuleListByPid()
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (!isPush) setTimeout(() => void this._queryListeningCache(), settleTime)
  }

  private async _queryListeningCache() {
    const userId = UserData.loggedUserData?.id ?? null
    const recent = await AlbumDetailsModel.queryListeningCache(userId).catch(() => null)
    this.setState(() => {
      this.recent = recent ?? this.recent
    })
  }

  private async _getModuleListByPid() {
    const user = UserData.loggedUserData
    const request = new VLDioRequestTask({
      path: '/apiv2/student/module/getModuleListByPid',
      data: {
        moduleId: this.widget.module.id,
        provinceId: user?.provinceId ?? null,
        cityId: user && (user.cityId || '-1'),
        gradeId: user?.gradeId ?? null,
        schoolId: user?.schoolId ?? null,
      },
    })
    try {
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      const modules = readList(data, each => ExamModuleModel.fromJson(each))
      const found = await Promise.allSettled(modules.map(module => this._findSection(module)))
      const failure = found.find(({ status }) => status === 'rejected')
      const sections = found.flatMap(each => (each.status === 'fulfilled' ? each.value : []))
      if (failure?.status === 'rejected' && sections.length === 0) throw failure.reason
      this.setState(() => {
        this.sections = sections.filter(({ albums }) => albums.length > 0)
        this.loadDataStatus = this.sections.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private async _findSection(module: ExamModuleModel): Promise<Section> {
    const pageSize = albumCountOf(module)
    const data = { moduleId: module.id, needMaterialNum: false, page: 1, pageSize }
    const request = new VLDioRequestTask({ path: albumsOfModule, data })
    const reply = await this.postTask(request, { returnSuccessOnly: true })
    const albums = readList(asMap(reply.data)?.pageContents, json => ListenReadAlbumModel.fromJson(json))
    return { module, albums }
  }

  private readonly _fadeAppBar = ({ currentTarget }: UIEvent) => {
    const share = currentTarget.scrollTop / ScaleEdgeInset.vlSetWidth(fullAt)
    this.appBar.currentState?.onOpacity(Math.min(Math.max(share, 0), 1))
  }

  private readonly _openOwn = async () => {
    const { MySubscribePage } = await import('./MySubscribe/MySubscribePage.tsx')
    await new MySubscribePage().beingPush(this.context)
  }

  override widgetOfContent(): ReactNode {
    return (
      <div className={styles.content} onScroll={this._fadeAppBar}>
        {this.recent.length > 0 && <RecentAlbums albums={this.recent} />}
        {this.sections.map(({ module, albums }) => (
          <AlbumSection key={module.id} module={module} albums={albums} />
        ))}
      </div>
    )
  }

  override build(): ReactNode {
    const own = (
      <button type="button" className={styles.own} onClick={() => void this._openOwn()}>
        我的
      </button>
    )
    return (
      <CommonPageWidget
        appBarKey={this.appBar}
        background={0xfff6f6f6}
        title="随身听"
        titleColor={0xff333333}
        actions={[own]}
      >
        <div className={styles.page}>
          <div className={styles.body}>
            {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getModuleListByPid() })}
          </div>
          {new BottomPlayWidget().toElement()}
        </div>
      </CommonPageWidget>
    )
  }
}
