import type { ReactNode } from 'react'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { PageContents } from '../model/PageContents.ts'
import { fetchUnitWords } from '../utils/fetchUnitWords.ts'
import type { WordBookPage } from '../WordBookPage.tsx'
import { NoWords } from './NoWords.tsx'
import styles from './UnitWordsState.module.css'
import { WordBookFrame, type WordOrder } from './WordBookFrame.tsx'
import { WordBookRows } from './WordBookRows.tsx'

const orders = [
  ['desc', '默认排序'],
  ['asc', '字母排序'],
] as const

const letters = ({ name }: PageContents) => (name ?? '').toLowerCase()

/** All words of a unit. */
export class UnitWordsState extends AppWidgetStateNetRequest<WordBookPage> {
  protected override readonly pageName = PageName.viewWordList
  private words: readonly PageContents[] = []
  private orderSort: WordOrder = 'desc'

  override initState(): void {
    super.initState()
    void this._getWordListByUnitId()
  }

  private readonly _getWordListByUnitId = async () => {
    const { wordUnit, moduleId = null } = this.widget.options
    if (!wordUnit) return
    try {
      const words = await fetchUnitWords(this, wordUnit, moduleId)
      this.setState(() => {
        this.words = words.map((word, num) => Object.assign(PageContents.fromWord(word), { num }))
        this.loadDataStatus = words.length > 0 ? 'success' : 'empty'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private readonly sort = (order: WordOrder) =>
    this.setState(() => {
      this.orderSort = order
      this.words = [...this.words].sort((one, other) =>
        order === 'asc'
          ? Number(letters(one) > letters(other)) - Number(letters(one) < letters(other))
          : (one.num ?? 0) - (other.num ?? 0),
      )
    })

  override widgetOfEmpty(): ReactNode {
    return <NoWords />
  }

  override widgetOfContent(): ReactNode {
    return (
      <div className={styles.scroller}>
        <WordBookRows groups={[{ day: null, words: this.words }]} />
      </div>
    )
  }

  override build(): ReactNode {
    return (
      <WordBookFrame
        page={this.widget}
        hasWords={this.loadDataStatus === 'success'}
        orders={orders}
        order={this.orderSort}
        onOrder={this.sort}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getWordListByUnitId() })}
      </WordBookFrame>
    )
  }
}
