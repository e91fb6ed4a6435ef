import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { PageName } from '@/pages/enum/PageName.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { BookHead, type ShownUnit, UnitRows } from './BookUnits.tsx'
import styles from './ChooseUnitState.module.css'

interface ChosenBook {
  id: string | null
  showName: string | null
}

interface UnitOfBook<Unit> extends ShownUnit {
  children: Unit[] | null
}

interface ChooseUnitOptions {
  /** Opened by the choice of a book, which closes together with this page. */
  fromSelectBook?: boolean
  /** The unit that was chosen before. */
  currentId?: string | null
}

/** Where the pupil chooses the unit of a textbook that is practised. */
export abstract class ChooseUnitPage<Book> extends AppWidget {
  constructor(
    readonly book: Book,
    /** The module that has something for the unit. */
    readonly moduleId: string | null,
    readonly options: ChooseUnitOptions = {},
  ) {
    super()
  }
}

/** The units in the order in which they are listed, each followed by those directly below it. */
const withChildren = <Unit extends UnitOfBook<Unit>>(units: readonly Unit[]): Unit[] =>
  units.flatMap(unit => [unit, ...(unit.children ?? [])])

export abstract class ChooseUnitState<
  Book extends ChosenBook,
  Unit extends UnitOfBook<Unit>,
  W extends ChooseUnitPage<Book> = ChooseUnitPage<Book>,
> extends AppWidgetStateNetRequest<W> {
  protected abstract override readonly pageName: PageName
  private otherBook: Book | null = null
  private units: readonly Unit[] = []

  protected abstract readUnit(json: unknown): Unit

  protected abstract selectBook(): Promise<unknown>

  protected abstract isBook(chosen: unknown): chosen is Book

  /** How much the module has for the unit. Throws when that can't be found out. */
  protected abstract countContents(unit: Unit): Promise<number>

  /** Remembers the choice, and gives what the page closes with. */
  protected abstract keepChoice(book: Book, unit: Unit, count: number): Promise<unknown>

  private get book(): Book {
    return this.otherBook ?? this.widget.book
  }

  override initState(): void {
    super.initState()
    void this._load()
  }

  private readonly _load = async () => {
    const { book } = this
    const task = new VLDioRequestTask({
      path: '/apiv2/student/textbook/unitList',
      data: { textbookId: book.id },
    })
    try {
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      if (book !== this.book) return
      this.setState(() => {
        this.units = readList(data, json => this.readUnit(json))
        this.loadDataStatus = this.units.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      if (book === this.book) this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly _changeBook = async () => {
    const book = await this.selectBook()
    if (!this.mounted || !this.isBook(book)) return
    this.setState(() => {
      this.otherBook = book
      this.units = []
      this.loadDataStatus = 'loading'
    })
    await this._load()
  }

  private readonly _choose = async (unit: Unit) => {
    const { book } = this
    try {
      const count = await this.countContents(unit)
      if (!this.isOpen) return
      if (count > 0) this._close(await this.keepChoice(book, unit, count))
      else this.toast('单元下暂无内容~')
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _close(result: unknown) {
    if (!this.isOpen) return
    const { navigator, route } = this.context
    if (!route) return
    const below = this.widget.options.fromSelectBook ? navigator.pageBelow(route) : null
    // First, so that the page which the choice was made for shows up behind this one.
    if (below) navigator.removeRoute(below, result)
    navigator.removeRoute(route, result)
  }

  override widgetOfContent(): ReactNode {
    const { units } = this
    const children = new Set(units.flatMap(unit => unit.children ?? []))
    return (
      <UnitRows
        units={withChildren(units)}
        isChild={unit => children.has(unit)}
        currentId={this.widget.options.currentId ?? null}
        onUnit={unit => void this._choose(unit)}
      />
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '选择单元' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        <div className={styles.page}>
          <BookHead name={this.book.showName} onChange={() => void this._changeBook()} />
          <div className={styles.units}>
            {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
          </div>
        </div>
      </Scaffold>
    )
  }
}
