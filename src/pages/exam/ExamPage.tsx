import { Fragment, type ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { AddTeaching } from '@/common/events/AddTeaching.ts'
import { WordChangeUnit } from '@/common/events/WordChangeUnit.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { type LoadScreen, openScreen } from '@/common/utils/openScreen.ts'
import { LoadedPart } from '@/common/widgets/LoadedPart.ts'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { PageErrorView } from '@/common/widgets/PageErrorView.tsx'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { HomeSection } from '@/pages/home/HomeSection.tsx'
import { modulesOfChannel, modulesRequest, recommendations } from '@/pages/home/homeRequests.ts'
import { WordBookCache } from '@/pages/word/model/WordBookCache.ts'
import type { WordBookModelV2 } from '@/pages/word/model/WordBookModelV2.ts'
import type { WordUnitModel } from '@/pages/word/model/WordUnitModel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import styles from './ExamPage.module.css'
import type { ExamModuleModel } from './model/ExamModuleModel.ts'
import { TeachingModel } from './model/TeachingModel.ts'
import { chosenTeachings } from './teachingChoice.ts'
import { AddTile, EntryCard, QuestionTile, TeachingTile } from './widgets/ExamTiles.tsx'
import { WordTrainingCard } from './widgets/WordTrainingCard.tsx'

/** The second tab: what prepares for exams. */
export class ExamPage extends AppWidget {
  createState() {
    return new ExamPageState()
  }
}

/** The channel of the questions and teaching aids. */
const examChannel = 'channel-BEIK'

const noModule = '数据异常，请尝试刷新数据后重试'
const stillLoading = '正在加载，请稍候~'

const bySeq = (one: ExamModuleModel, other: ExamModuleModel) => (one.seq ?? 0) - (other.seq ?? 0)

class ExamPageState extends VLRefresher(AppWidgetStateNetRequest)<ExamPage> {
  private readonly _modules = new LoadedPart(this, showLoading =>
    this._innerLoadModuleListByChannel(showLoading),
  )
  private _beikModuleList: readonly ExamModuleModel[] = []
  private _ybkwModuleList: readonly ExamModuleModel[] = []
  private _teachingList: readonly TeachingModel[] = []
  private _wordBook: WordBookModelV2 | null = null
  private _wordUnit: WordUnitModel | null = null
  private _pupilId: string | null = null
  private _traits = ''

  override initState(): void {
    super.initState()
    this._takePupil()
    vlAddEventBusListen(this, AddTeaching, 'teaching', () => void this._getMyTeaching())
    vlAddEventBusListen(this, WordChangeUnit, 'wordUnit', () => void this.getWordUnit())
  }

  private _takePupil() {
    const pupil = UserData.loggedUserData
    this._pupilId = pupil?.id ?? null
    this._traits = UserData.traitsOf(pupil)
    void this._getMyTeaching()
    void this.getWordUnit()
  }

  protected override loadAgain(): void {
    void this._getMyTeaching()
    void this._modules.load()
  }

  override userDataChangedHandle(user: UserData | null): boolean {
    if (this._traits === UserData.traitsOf(user)) return false
    this._traits = UserData.traitsOf(user)
    if (this._pupilId !== (user?.id ?? null)) {
      this._modules.reset()
      this.setState(() => {
        this._beikModuleList = []
        this._ybkwModuleList = []
        this._teachingList = []
        this._wordBook = null
        this._wordUnit = null
      })
      this._takePupil()
    }
    void this._modules.load()
    return false
  }

  async vlOnRefreshWhenPullDown(controller: VLRefreshController): Promise<void> {
    const error = await this._modules.load()
    controller.refreshCompleted()
    if (error && this._modules.state === 'content') this.tellFailure(error)
  }

  private async getWordUnit() {
    await WordBookCache.readCache()
    this.setState(() => {
      this._wordBook = WordBookCache.currentBook
      this._wordUnit = WordBookCache.currentUnit
    })
  }

  private async _getMyTeaching() {
    const { _pupilId } = this
    try {
      const teachings = await chosenTeachings()
      if (_pupilId !== this._pupilId) return
      this.setState(() => {
        this._teachingList = teachings
      })
    } catch (error) {
      this.printLog(String(error))
      this.isOutdated = true
    }
  }

  private async _innerLoadModuleListByChannel(showLoading: boolean) {
    const pupil = UserData.loggedUserData
    if (!pupil) return () => {}
    const task = modulesRequest(pupil, [examChannel, recommendations], showLoading)
    const { data } = await this.postTask(task, { returnSuccessOnly: true })
    return () => {
      this._beikModuleList = modulesOfChannel(data, examChannel)
      this._ybkwModuleList = modulesOfChannel(data, recommendations)
    }
  }

  private get _wordModule(): ExamModuleModel | undefined {
    return this._ybkwModuleList.findLast(
      ({ moduleClassify, moduleContentType }) => moduleClassify === 3 && moduleContentType === 13,
    )
  }

  private get _textModule(): ExamModuleModel | undefined {
    return this._ybkwModuleList.findLast(
      ({ moduleClassify, moduleContentType }) => moduleClassify === 3 && moduleContentType !== 13,
    )
  }

  private get _phoneticModule(): ExamModuleModel | undefined {
    return this._ybkwModuleList.findLast(
      ({ moduleClassify, moduleContentType }) => moduleClassify === 1 && moduleContentType === 1,
    )
  }

  /** Opens what a module leads to, which nothing does before the module is there: for nobody there is none. */
  private _withModule(module: ExamModuleModel | undefined, open: (module: ExamModuleModel) => unknown) {
    if (module) void open(module)
    else if (UserData.loggedUserData) this.toast(this._modules.state === 'init' ? stillLoading : noModule)
    else this.isNotLoggedInAndShowMessage(this.context)
  }

  private _open(load: LoadScreen) {
    return openScreen(this.context, load)
  }

  // The card of the words.

  private async _chooseWordUnit({ id }: ExamModuleModel, book: WordBookModelV2 | null) {
    const words = await loadCode(() => import('@/pages/word/books/chooseWordUnit.ts'))
    await words?.chooseWordUnit(this.context, id, book)
  }

  private readonly _selectWordBook = () => {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    this._withModule(this._wordModule, module => this._chooseWordUnit(module, null))
  }

  private readonly _changeWordUnit = () =>
    this._withModule(this._wordModule, module => this._chooseWordUnit(module, this._wordBook))

  private readonly _showWords = () =>
    this._withModule(this._wordModule, ({ id: moduleId, name: title, lockStatus }) =>
      this._open(async () => {
        const { WordPracticePage } = await import('@/pages/word/WordPracticePage.tsx')
        return WordPracticePage.wordBook({
          wordUnit: this._wordUnit,
          moduleId,
          title,
          lockStatus: lockStatus ?? 0,
        })
      }),
    )

  private readonly _trainWords = () =>
    this._withModule(this._wordModule, ({ id: moduleId, name, lockStatus }) =>
      this._open(async () => {
        const { WordPracticePage } = await import('@/pages/word/WordPracticePage.tsx')
        const options = { title: name ?? '', moduleId, lockStatus: lockStatus ?? 0 }
        return new WordPracticePage(ModuleKey.wordPracticeNew, SceneTypeEnum.wordPractice, options)
      }),
    )

  private readonly _checkWords = () =>
    this._withModule(this._wordModule, ({ id }) =>
      this._open(async () => {
        const { WordSelfCheckPage } = await import('@/pages/word/WordSelfCheckPage.tsx')
        return new WordSelfCheckPage(ModuleKey.exam, this._wordUnit, id)
      }),
    )

  // The two cards below it.

  private readonly _openSymbols = () =>
    this._withModule(this._phoneticModule, module => {
      if (module.limitedByLockControlTypeV2(this.context)) return
      void this._open(async () => new (await import('@/pages/symbols/SymbolsListPage.tsx')).SymbolsListPage())
    })

  private readonly _openTexts = () =>
    this._withModule(this._textModule, async module => {
      const texts = await loadCode(() => import('./ListenAndReadTheText/openTexts.ts'))
      await texts?.openTexts(this.context, module)
    })

  // The sections.

  private _openPapers({ id, name }: ExamModuleModel | TeachingModel, teaching: TeachingModel | null = null) {
    void this._open(async () => new (await import('./paper/PaperPage.tsx')).PaperPage(id, name, teaching))
  }

  private _openTeachings({ id }: ExamModuleModel) {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    void this._open(async () => new (await import('./MyTeachingPage.tsx')).MyTeachingPage(id ?? ''))
  }

  private _section(module: ExamModuleModel): ReactNode {
    if (module.moduleClassify === TeachingModel.moduleClassify) {
      return (
        <HomeSection title={module.name ?? ''}>
          <div className={styles.grid}>
            {this._teachingList.map(teaching => (
              <TeachingTile
                key={teaching.id}
                teaching={teaching}
                onTap={() => this._openPapers(teaching, teaching)}
              />
            ))}
            <AddTile onTap={() => this._openTeachings(module)} />
          </div>
        </HomeSection>
      )
    }
    if (!module.children?.length) return null
    return (
      <HomeSection title={module.name ?? ''}>
        <div className={styles.grid}>
          {[...module.children].sort(bySeq).map((child, index) => (
            <QuestionTile key={index} module={child} onTap={() => this._openPapers(child)} />
          ))}
        </div>
      </HomeSection>
    )
  }

  override widgetOfContent(): ReactNode {
    const { _phoneticModule: symbols, _textModule: texts } = this
    const textRemark = texts?.remark
    return (
      <div className={styles.content}>
        <WordTrainingCard
          book={this._wordBook}
          unit={this._wordUnit}
          onSelectBook={this._selectWordBook}
          onChangeUnit={this._changeWordUnit}
          onWords={this._showWords}
          onTrain={this._trainWords}
          onCheck={this._checkWords}
        />
        <div className={styles.entries}>
          <EntryCard
            picture="assets/images/备考_音标_背景.png"
            title={symbols?.name ?? '国际音标'}
            subtitle={symbols?.remark ?? '掌握音标发音规律'}
            onTap={this._openSymbols}
          />
          <EntryCard
            picture="assets/images/备考_课文_背景.png"
            title={texts?.name ?? '课文听读'}
            subtitle={VLString.isNotEmpty(textRemark) ? textRemark : '用课文练听力口语'}
            onTap={this._openTexts}
          />
        </div>
        {this._beikModuleList.map((module, index) => (
          <Fragment key={index}>{this._section(module)}</Fragment>
        ))}
      </div>
    )
  }

  private _errorPageView(): ReactNode {
    const reload = () => void this._modules.load({ fromError: true })
    return new PageErrorView(reload, { key: this._modules.errorView }).toElement()
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/bg_exam.png"
        background={0xfff6f6f9}
        appBar={<h1 className={styles.title}>备考</h1>}
        fades
      >
        {this.vlRefresher(this._modules.state === 'error' ? this._errorPageView() : this.widgetOfContent())}
      </PicturePage>
    )
  }
}
