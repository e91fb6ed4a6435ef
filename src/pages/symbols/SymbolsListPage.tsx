import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { records } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import type { PronunciationList } from './model/PronunciationList.ts'
import { SymbolsDetailsModel } from './model/SymbolsDetailsModel.ts'
import styles from './SymbolsListPage.module.css'
import { SymbolsPage } from './SymbolsPage.tsx'

/** All phonetic symbols by their kinds, with how the pupil has read each. */
export class SymbolsListPage extends AppWidget {
  createState() {
    return new _SymbolsListPageState()
  }
}

class _SymbolsListPageState extends AppWidgetStateNetRequest<SymbolsListPage> {
  private groups: SymbolsDetailsModel[] = []

  override initState(): void {
    super.initState()
    void this._pronListByUser()
  }

  protected override loadAgain(): void {
    void this._pronListByUser()
  }

  private async _pronListByUser() {
    const hasContent = this.groups.length > 0
    const request = new VLDioRequestTask({
      path: '/apiv2/student/pron/pronListByUser',
      data: { userId: UserData.loggedUserData?.id ?? null },
      showLoading: !hasContent,
    })
    try {
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      this.setState(() => {
        this.groups = records(SymbolsDetailsModel).read(data)
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent })
    }
  }

  /** The list shows what the pupil has read there. */
  private async _open({ id: symbolId }: PronunciationList) {
    const isChanged = await new SymbolsPage({ symbolId }).beingPush(this.context)
    if (isChanged === true) this.outdate()
  }

  private _symbolsDetailsItem(symbol: PronunciationList): ReactNode {
    const { name, averScore } = symbol
    const score = averScore === null ? null : VLString.toDouble(averScore)
    return (
      <button type="button" onClick={() => void this._open(symbol)}>
        <span className={styles.symbol}>{name}</span>
        {score === null ? (
          <span className={styles.score} />
        ) : (
          <span className={styles.score} style={{ color: argbToCss(scoreColor(score)) }}>
            {averScore}分
          </span>
        )}
      </button>
    )
  }

  private _symbolsItem({ name, pronunciationList }: SymbolsDetailsModel): ReactNode {
    const symbols = pronunciationList ?? []
    const columns = symbols.length > 3 ? 4 : 3
    const rowOf = (index: number) => Math.floor(index / columns)
    const linesOf = (index: number) => [
      (symbols.length < 3 || (index + 1) % columns !== 0) && styles.lineRight,
      rowOf(index) < rowOf(symbols.length - 1) && styles.lineBelow,
    ]
    return (
      <>
        <h2 className={styles.title}>
          {name} {symbols.length} 个
        </h2>
        <div className={styles.card}>
          <ul className={`${styles.symbols} ${columns > 3 ? styles.wide : ''}`}>
            {symbols.map((symbol, index) => (
              <li key={index} className={linesOf(index).filter(Boolean).join(' ')}>
                {this._symbolsDetailsItem(symbol)}
              </li>
            ))}
          </ul>
        </div>
      </>
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <div className={styles.groups}>
        {this.groups.map((group, index) => (
          <section key={index}>{this._symbolsItem(group)}</section>
        ))}
      </div>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '同步音标' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f6}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._pronListByUser() })}
      </Scaffold>
    )
  }
}
