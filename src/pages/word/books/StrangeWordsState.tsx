import type { ReactNode } from 'react'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import type { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { PageContents } from '../model/PageContents.ts'
import { groupByDay } from '../utils/groupByDay.ts'
import { strangeWordRequest } from '../utils/strangeWordRequest.ts'
import type { WordBookPage } from '../WordBookPage.tsx'
import { NoWords } from './NoWords.tsx'
import { WordBookFrame, type WordOrder } from './WordBookFrame.tsx'
import { WordBookRows } from './WordBookRows.tsx'

const pageSize = 10

const orders = [
  ['asc', '时间顺序'],
  ['desc', '时间倒序'],
] as const

/** The words that the pupil has collected, by the day. */
export class StrangeWordsState extends PagedState<WordBookPage, PageContents> {
  protected override readonly pageName = PageName.strangeBook
  protected override readonly tellsFailedPage = true
  private orderSort: WordOrder = 'desc'
  /** That of the words on show. */
  private _shownOrder: WordOrder = 'desc'

  protected fetchPage(page: number): Promise<readonly (PageContents | null)[]> {
    const task = new VLDioRequestTask({
      path: '/apiv2/student/strangeWord/search',
      data: {
        studentId: this.owner,
        sortColumn: 'createAt',
        orderSort: this.orderSort,
        page,
        pageSize,
        type: '1',
      },
      showLoading: false,
    })
    return this.rowsOf(task, json => PageContents.fromJson(json))
  }

  /** What loads again by itself does not cover the meanings that the pupil has uncovered. */
  protected override async refresh(options: { tellsFailure?: boolean; keepsPages?: boolean } = {}) {
    const { rows } = this.list
    const isNew = await super.refresh(options)
    if (!options.keepsPages) return isNew
    const uncovered = new Set(rows.filter(word => word.showMeaning).map(({ id }) => id))
    this.setState(() => {
      for (const word of this.list.rows) word.showMeaning ||= uncovered.has(word.id)
    })
    return isNew
  }

  override async vlOnRefreshWhenPullDown(controller: VLRefreshController) {
    const isNew = await this.refresh()
    this.setState(() => {
      if (isNew) this._shownOrder = this.orderSort
      else this.orderSort = this._shownOrder
    })
    controller.refreshCompleted()
  }

  private readonly sort = (order: WordOrder) => {
    this.setState(() => {
      this.orderSort = order
    })
    this.refreshAgain()
  }

  /** Makes sure that the pupil knows what follows, then takes the word out of the book. */
  private readonly showTips = async (word: PageContents) => {
    const key = `dialogShowAgain_${UserData.loggedUserData?.id ?? ''}`
    const stored = await FlutterVLBaseMCPlugin.cacheGet(key).catch(() => null)
    if (String(stored) === '1') {
      await this.wordAddBook(word)
      return
    }
    let showAgain = true
    this.showMessageDialog('将单词标记为【已熟知】后，该单词将会被移出生词本。是否确定？', {
      showAgain: false,
      showAgainCallback: again => {
        showAgain = again
      },
      confirmCallback: () => {
        if (!showAgain) FlutterVLBaseMCPlugin.cacheSet(key, '1').catch(() => {})
        void this.wordAddBook(word)
      },
    })
  }

  private async wordAddBook(word: PageContents) {
    try {
      await this.postTask(strangeWordRequest(word.wordId ?? '', false), { returnSuccessOnly: true })
      if (!this.mounted) return
      this.toast('操作成功')
      this.takeOut(word)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  override widgetOfEmpty(): ReactNode {
    return <NoWords />
  }

  override widgetOfContent(): ReactNode {
    return (
      <WordBookRows
        groups={groupByDay(this.list.rows)}
        onFamiliar={word => void this.showTips(word)}
        onTakenOut={word => this.takeOut(word)}
      />
    )
  }

  override build(): ReactNode {
    return (
      <WordBookFrame
        page={this.widget}
        hasWords={this.loadDataStatus === 'success'}
        isEditable
        orders={orders}
        order={this.orderSort}
        onOrder={this.sort}
      >
        {super.build()}
      </WordBookFrame>
    )
  }
}
