import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { VLRefresher } from '@/common/widgets/list/VLRefresher.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { asMap } from '@/platform/json.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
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

const pageSize = 20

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

class _WordPracticeRecordPageState extends VLRefresher(AppWidgetStateNetRequest)<WordPracticeRecordPage> {
  protected override readonly pageName = PageName.trainingRecord
  private records: readonly WordPracticeRecordData[] = []
  private order = usualOrder
  /** That of the records on show. */
  private shownOrder = usualOrder
  private page = 1
  private total = 0
  /** A page that comes after a later refresh has begun belongs to no list any more. */
  private _refreshCount = 0

  async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    this._refreshCount += 1
    await this._loadData(1, controller)
  }

  override vlOnLoadWhenPullUp(controller: VLRefreshController) {
    return this._loadData(this.page + 1, controller)
  }

  private async _loadData(page: number, controller: VLRefreshController) {
    const count = this._refreshCount
    const result = await this._fetch(page)
    if (!this.mounted || count !== this._refreshCount) return
    if (page === 1) controller.refreshCompleted()
    if (!result) {
      this.order = this.shownOrder
      if (page > 1) controller.loadFailed()
      this._show(this.records.length === 0 ? 'failure' : 'success')
      return
    }
    this.shownOrder = this.order
    this.page = page
    this.total = result.total
    this.records = page === 1 ? result.records : [...this.records, ...result.records]
    this._show('success')
    if (result.mayFollow) controller.loadComplete()
    else controller.loadNoData()
  }

  private _show(status: typeof this.loadDataStatus) {
    this.setState(() => {
      this.loadDataStatus = status
    })
  }

  /** Null when the server gave no answer. */
  private async _fetch(page: number) {
    try {
      const { data } = await this.postTask(this._request(page), { returnSuccessOnly: true })
      const { total, pageContents } = asMap(data) ?? {}
      const rows = Array.isArray(pageContents) ? pageContents : []
      return {
        total: JsonUtils.getInt2({ total }, 'total'),
        records: readList(rows, each => WordPracticeRecordData.fromJson(each)),
        mayFollow: rows.length >= pageSize,
      }
    } catch (error) {
      this.tellFailure(error)
      return null
    }
  }

  private _request(page: number): VLDioRequestTask {
    const { wordUnit, moduleId } = this.widget
    const studentId = UserData.loggedUserData?.id ?? ''
    const { type, ascending: orderSort } = this.order
    const order = { practiceType: type.value, orderSort, page, pageSize }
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

  /** Sorts by a column, and the other way round when it was sorted before. */
  private readonly sort = (type: WordExamType) => {
    const { sorted } = this.order
    const ascending = !(sorted.get(type) ?? true)
    this.setState(() => {
      this.order = { type, ascending, sorted: new Map([...sorted, [type, ascending]]) }
    })
    const { refreshController: controller } = this
    if (controller.refreshing.value) void this.vlOnRefreshWhenPullDown(controller)
    else controller.requestRefresh()
  }

  /** The refresh shows its own sign. */
  override widgetOfLoading(): ReactNode {
    return null
  }

  override widgetOfContent(): ReactNode {
    const { records, total, order } = this
    return (
      <WordPracticeRecordTable records={records} total={total} sorted={order.sorted} onSort={this.sort} />
    )
  }

  override build(): ReactNode {
    const retry = () => this.refreshController.requestRefresh()
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '训练记录' })}>
        {this.vlRefresher(this.widgetOfLoadDataStatus({ onTapTry: retry }), {
          enablePullUp: this.loadDataStatus === 'success',
        })}
      </Scaffold>
    )
  }
}
