import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { asMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { readEntries } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { WordPracticeRecordData } from './model/WordPracticeRecordData.ts'
import type { WordUnitModel } from './model/WordUnitModel.ts'
import { WordPracticeRecordTable } from './widget/WordPracticeRecordTable.tsx'

/** The pupil's last results for the words of a unit, or for those of their own book of strange words. */
export class WordPracticeRecordPage extends AppWidget {
  constructor(
    readonly wordUnit: WordUnitModel | null,
    readonly moduleId: string | null,
  ) {
    super()
  }

  override createState() {
    return new _WordPracticeRecordPageState()
  }
}

interface Order {
  type: WordExamType
  /** Whether the lowest results come first. */
  ascending: boolean
  /** How each column was sorted last. */
  sorted: ReadonlyMap<WordExamType, boolean>
}

const usualOrder: Order = {
  type: WordExamType.wordRead,
  ascending: false,
  sorted: new Map([[WordExamType.wordRead, false]]),
}

class _WordPracticeRecordPageState extends PagedState<WordPracticeRecordPage, WordPracticeRecordData> {
  protected override readonly pageName = PageName.trainingRecord
  protected override readonly tellsEnd = 'always'
  protected override readonly tellsFailedPage = true
  private order = usualOrder
  /** That of the records on show. */
  private shownOrder = usualOrder
  private total = 0

  protected override get pageSize(): number {
    return 20
  }

  protected async fetchPage(page: number): Promise<readonly (WordPracticeRecordData | null)[]> {
    const { data } = await this.postTask(this._request(page), { returnSuccessOnly: true })
    const { total, pageContents } = asMap(data) ?? {}
    this.total = JsonUtils.getInt2({ total }, 'total')
    return readEntries(pageContents, each => WordPracticeRecordData.fromJson(each))
  }

  private _request(page: number): VLDioRequestTask {
    const { wordUnit, moduleId } = this.widget
    const studentId = UserData.loggedUserData?.id ?? ''
    const { type, ascending: orderSort } = this.order
    const order = { practiceType: type.value, orderSort, page, pageSize: this.pageSize }
    if (!wordUnit) {
      return new VLDioRequestTask({
        path: '/apiv2/student/strangeWord/selectUserPracticePage',
        showLoading: false,
        data: { studentId, wordUnitId: null, ...order },
      })
    }
    const { id: pidUnitId, textbookUnitIds } = wordUnit
    return new VLDioRequestTask({
      path: '/apiv2/student/word/findUserPracticePage',
      showLoading: false,
      data: { studentId, pidUnitId, textbookUnitIds, moduleId, ...order },
    })
  }

  override async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    const isNew = await this.refresh()
    this.setState(() => {
      if (isNew) this.shownOrder = this.order
      else this.order = this.shownOrder
    })
    controller.refreshCompleted()
  }

  /** Sorts by a column, and the other way round when it was sorted before. */
  private readonly sort = (type: WordExamType) => {
    const { sorted } = this.order
    const ascending = !(sorted.get(type) ?? true)
    this.setState(() => {
      this.order = { type, ascending, sorted: new Map([...sorted, [type, ascending]]) }
    })
    this.refreshAgain()
  }

  /** The columns stay. */
  override widgetOfEmpty(): ReactNode {
    return this.widgetOfContent()
  }

  override widgetOfContent(): ReactNode {
    const { list, total, order } = this
    return (
      <WordPracticeRecordTable records={list.rows} total={total} sorted={order.sorted} onSort={this.sort} />
    )
  }

  override build(): ReactNode {
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '训练记录' })}>
        {super.build()}
      </Scaffold>
    )
  }
}
