import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PagerTabs } from '@/common/base/PagerTabs.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ExamModuleModel } from '../model/ExamModuleModel.ts'
import { TeachingModel } from '../model/TeachingModel.ts'
import { FoldingHeader } from './FoldingHeader.tsx'
import { TeacherLearningProgressModel } from './model/TeacherLearningProgressModel.ts'
import { PaperListItem } from './PaperListItem.tsx'
import styles from './PaperPage.module.css'
import { TeachingHeader } from './TeachingHeader.tsx'

/** The papers of a kind of questions or of a teaching aid, by their modules. */
export class PaperPage extends AppWidget {
  constructor(
    readonly moduleId: string | null,
    readonly title: string | null,
    readonly teachingModel: TeachingModel | null = null,
  ) {
    super()
  }

  override createState() {
    return new _PaperPageState()
  }
}

/** For a pupil without a city. */
const anyCity = '-1'

const withChildren = (modules: readonly ExamModuleModel[]) =>
  modules.flatMap(module => [module, ...(module.children ?? [])])

class _PaperPageState extends AppWidgetStateNetRequest<PaperPage> {
  private _moduleList: readonly ExamModuleModel[] = []
  private _tabs = new PagerTabs([])
  private _progressModel: TeacherLearningProgressModel | null = null

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishItem, 'finishItem', ({ groupId }) => {
      if (groupId && this._progressModel) void this._refreshProgress()
    })
    void this._load()
  }

  private readonly _load = async () => {
    const { teachingModel, moduleId } = this.widget
    this.isOutdated = false
    try {
      const modules = await this._getModuleListByPid()
      const progress = teachingModel && (await this._teachingAidsLearningProgress(teachingModel))
      this.setState(() => {
        this._moduleList = modules
        this._tabs = new PagerTabs(
          modules.map(module => ({
            title: module.name ?? '',
            view: () => new PaperListItem(module, moduleId, this.loadOutdated).toElement(),
          })),
        )
        this._progressModel = progress
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  protected override loadAgain(): void {
    void (this.loadDataStatus === 'failure' ? this._load() : this._refreshLocks())
  }

  /** The pupil may have got a study card. What they look at stays as it is. */
  private async _refreshLocks() {
    try {
      const modules = withChildren(await this._getModuleListByPid())
      this.setState(() => {
        for (const shown of withChildren(this._moduleList)) {
          const module = modules.find(({ id }) => id === shown.id)
          if (module) shown.lockStatus = module.lockStatus
        }
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: true })
    }
  }

  private async _ask(name: string, data: JsonMap): Promise<unknown> {
    const task = new VLDioRequestTask({
      path: `/apiv2/student/module/${name}`,
      data: { moduleId: this.widget.moduleId, ...data },
      showLoading: this.loadDataStatus !== 'success',
    })
    return (await this.postTask(task, { returnSuccessOnly: true })).data
  }

  private async _getModuleListByPid(): Promise<ExamModuleModel[]> {
    const pupil = UserData.loggedUserData
    const data = await this._ask('getModuleListByPid', {
      provinceId: pupil?.provinceId ?? null,
      cityId: pupil && (pupil.cityId || anyCity),
      gradeId: pupil?.gradeId ?? null,
      schoolId: pupil?.schoolId ?? null,
      moduleClassify: this.widget.teachingModel && TeachingModel.moduleClassify,
    })
    return readList(data, json => ExamModuleModel.fromJson(json))
  }

  private async _teachingAidsLearningProgress(
    teaching: TeachingModel,
  ): Promise<TeacherLearningProgressModel> {
    const pupil = UserData.loggedUserData
    const data = await this._ask('teachingAidsLearningProgress', {
      provinceId: teaching.provinceId ?? pupil?.provinceId ?? null,
      cityId: teaching.cityId ?? pupil?.cityId ?? anyCity,
      gradeId: teaching.gradeId ?? pupil?.gradeId ?? null,
      schoolId: pupil?.schoolId ?? null,
    })
    return TeacherLearningProgressModel.fromJson(asMap(data) ?? {})
  }

  /** A paper was finished, perhaps one of these. Until the next visit the old figures do no harm. */
  private async _refreshProgress() {
    const { teachingModel } = this.widget
    if (!teachingModel) return
    try {
      const progress = await this._teachingAidsLearningProgress(teachingModel)
      this.setState(() => {
        this._progressModel = progress
      })
    } catch (error) {
      this.printLog(String(error))
    }
  }

  private _contentView(): ReactNode {
    const scale = ScaleEdgeInset.vlSetWidth
    if (this._moduleList.length === 0) return <EmptyView text="该地区暂无试题，敬请期待" />
    return (
      <div className={styles.content}>
        {this._tabs.bar({
          indicator: (
            <TmdTabIndicator borderSide={{ color: 0xfff87858, width: scale(3) }} width={scale(20)} />
          ),
        })}
        <div className={styles.pages}>{this._tabs.pages()}</div>
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    const { teachingModel } = this.widget
    if (!VLString.isNotEmpty(teachingModel?.mainPhoto)) return this._contentView()
    return (
      <FoldingHeader
        unfoldsFor={this._tabs.selected}
        header={<TeachingHeader teaching={teachingModel} progress={this._progressModel} />}
      >
        {this._contentView()}
      </FoldingHeader>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: this.widget.title })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
      </Scaffold>
    )
  }
}
