import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { PageName } from '@/pages/enum/PageName.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { BookShelf, type ShownBook } from './BookShelf.tsx'

/** Where the pupil chooses a textbook. */
export abstract class SelectBookPage<Book> extends AppWidget {
  constructor(
    /** Where a chosen book leads. Without it the page closes with the book. */
    readonly toUnitPage: ((book: Book) => BaseWidget) | null = null,
  ) {
    super()
  }
}

interface Series<Book> {
  name: string | null
  textbookList: Book[] | null
}

export abstract class SelectBookState<
  Book extends ShownBook,
  W extends SelectBookPage<Book> = SelectBookPage<Book>,
> extends AppWidgetStateNetRequest<W> {
  protected abstract override readonly pageName: PageName
  /** What the books are wanted for. */
  protected abstract readonly contentMaterialType: 'WORD' | 'READING'
  private series: readonly Series<Book>[] = []
  private selected = 0

  protected abstract readSeries(json: unknown): Series<Book>

  override initState(): void {
    super.initState()
    void this._load()
  }

  private readonly _load = async () => {
    const user = UserData.loggedUserData
    const { gradeId: _, gradeTypeId: __, ...pupil } = UserData.paramKeys(user)
    const { contentMaterialType } = this
    const data = { ...pupil, section: UserData.section(user), contentMaterialType }
    const task = new VLDioRequestTask({ path: '/apiv2/student/textbook/treeList', data })
    try {
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      this.setState(() => {
        this.series = readList(reply.data, json => this.readSeries(json))
        this.loadDataStatus = this.series.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly _select = (index: number) =>
    this.setState(() => {
      this.selected = index
    })

  private readonly _choose = (book: Book) => {
    const { toUnitPage } = this.widget
    if (toUnitPage) void toUnitPage(book).beingPush(this.context)
    else this.context.navigator.pop(book)
  }

  override widgetOfContent(): ReactNode {
    const { series, selected } = this
    return (
      <BookShelf
        series={series}
        selected={selected}
        books={series[selected]?.textbookList ?? []}
        onSelect={this._select}
        onBook={this._choose}
      />
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: '选择书本',
      background: 0xffffffff,
    })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._load() })}
      </Scaffold>
    )
  }
}
