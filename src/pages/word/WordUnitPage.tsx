import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { WordChangeUnit } from '@/common/events/WordChangeUnit.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { BookHead, UnitRows } from './books/BookUnits.tsx'
import { WordBookCache } from './model/WordBookCache.ts'
import { WordBookModelV2 } from './model/WordBookModelV2.ts'
import { WordUnitModel } from './model/WordUnitModel.ts'
import { fetchUnitWords } from './utils/fetchUnitWords.ts'
import { WordSelectBookPage } from './WordSelectBookPage.tsx'
import styles from './WordUnitPage.module.css'

interface WordUnitOptions {
  /** Opened by the choice of a book, which closes together with this page. */
  fromSelectBook?: boolean
}

/** Where the pupil chooses the unit whose words are practised. Closes with it. */
export class WordUnitPage extends AppWidget {
  constructor(
    readonly book: WordBookModelV2,
    /** The word module. */
    readonly moduleId: string | null,
    readonly options: WordUnitOptions = {},
  ) {
    super()
  }

  override createState() {
    return new WordUnitPageState()
  }
}

/** The units in the order in which they are listed, each followed by those directly below it. */
function withChildren(units: readonly WordUnitModel[]): WordUnitModel[] {
  return units.flatMap(unit => {
    const children = unit.children ?? []
    for (const child of children) child.isChild = true
    return [unit, ...children]
  })
}

class WordUnitPageState extends AppWidgetStateNetRequest<WordUnitPage> {
  private book: WordBookModelV2 | null = null
  private units: readonly WordUnitModel[] = []
  private currentUnit: WordUnitModel | null = null

  override initState(): void {
    super.initState()
    this.book = this.widget.book
    void this._load()
  }

  override didAppear(isPush: boolean): void {
    ReportManager.getInstance().addPagePath(PageName.wordChooseUnit)
    super.didAppear(isPush)
  }

  private readonly _load = async () => {
    this.currentUnit = WordBookCache.currentUnit
    const data = { textbookId: this.book?.id ?? null }
    const task = new VLDioRequestTask({ path: '/apiv2/student/textbook/unitList', data })
    try {
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      const list = Array.isArray(reply.data) ? reply.data : []
      this.setState(() => {
        this.units = withChildren(list.map(each => WordUnitModel.fromJson(each)))
        this.loadDataStatus = this.units.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly _changeBook = async () => {
    const book = await new WordSelectBookPage().beingPush(this.context)
    if (!this.mounted || !(book instanceof WordBookModelV2)) return
    this.setState(() => {
      this.book = book
      this.units = []
      this.loadDataStatus = 'loading'
    })
    await this._load()
  }

  private async _choose(unit: WordUnitModel) {
    try {
      const words = await fetchUnitWords(this, unit, this.widget.moduleId)
      if (!this.mounted) return
      if (words.length === 0) {
        this.toast('单元下暂无内容~')
        return
      }
      unit.wordCount = words.length
      await WordBookCache.updateCache(this.book, unit)
      EnentBusUtils.eventBus.fire(new WordChangeUnit())
      this._close(unit)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _close(unit: WordUnitModel) {
    if (!this.mounted) return
    const { navigator, route } = this.context
    if (!route) return
    const below = this.widget.options.fromSelectBook ? navigator.pageBelow(route) : null
    // First, so that the page which the choice was made for shows up behind this one.
    if (below) navigator.removeRoute(below, unit)
    navigator.removeRoute(route, unit)
  }

  override widgetOfContent(): ReactNode {
    return (
      <UnitRows
        units={this.units}
        isChild={unit => unit.isChild}
        currentId={this.currentUnit?.id ?? null}
        onUnit={unit => void this._choose(unit)}
      />
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '选择单元' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        <div className={styles.page}>
          <BookHead name={this.book?.showName ?? null} onChange={() => void this._changeBook()} />
          <div className={styles.units}>
            {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
          </div>
        </div>
      </Scaffold>
    )
  }
}
