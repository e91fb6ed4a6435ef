import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { BookShelf } from './books/BookShelf.tsx'
import type { WordBookModelV2 } from './model/WordBookModelV2.ts'
import { WordMaterialModel } from './model/WordMaterialModel.ts'

/** Where the pupil chooses a textbook. */
export class WordSelectBookPage extends AppWidget {
  constructor(
    /** Where a chosen book leads. Without it the page closes with the book. */
    readonly toUnitPage: ((book: WordBookModelV2) => BaseWidget) | null = null,
  ) {
    super()
  }

  override createState() {
    return new WordSelectBookPageState()
  }
}

class WordSelectBookPageState extends AppWidgetStateNetRequest<WordSelectBookPage> {
  private series: readonly WordMaterialModel[] = []

  override initState(): void {
    super.initState()
    void this._load()
  }

  override didAppear(isPush: boolean): void {
    ReportManager.getInstance().addPagePath(PageName.wordChooseBook)
    super.didAppear(isPush)
  }

  private readonly _load = async () => {
    const user = UserData.loggedUserData
    const { gradeId: _, gradeTypeId: __, ...pupil } = UserData.paramKeys(user)
    const data = { ...pupil, section: UserData.section(user), contentMaterialType: 'WORD' }
    const task = new VLDioRequestTask({ path: '/apiv2/student/textbook/treeList', data })
    try {
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      const list = Array.isArray(reply.data) ? reply.data : []
      this.series = list.map(each => WordMaterialModel.fromJson(each))
      this.loadDataStatus = 'success'
      this._select(0)
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly _select = (selected: number) =>
    this.setState(() => {
      for (const [index, each] of this.series.entries()) each.isSelected = index === selected
    })

  private readonly _choose = (book: WordBookModelV2) => {
    const { toUnitPage } = this.widget
    if (toUnitPage) void toUnitPage(book).beingPush(this.context)
    else this.context.navigator.pop(book)
  }

  override widgetOfContent(): ReactNode {
    const { series } = this
    const selected = series.findIndex(({ isSelected }) => isSelected)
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
