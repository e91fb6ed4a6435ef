import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { itemMaterialRequest, latestItem } from '@/common/run/itemRequests.ts'
import { isJustHandedIn, withReceipt } from '@/common/run/receipts.ts'
import { arrivedBefore } from '@/common/run/sendOnce.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ActionPanel } from '@/common/widgets/ActionPanel.tsx'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { freshCopy } from '@/pages/word/utils/freshCopy.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { QuicklyAlwaysScrollableScrollPhysics } from '@/plugins/base_ui/widgets/QuicklyAlwaysScrollableScrollPhysics.ts'
import { TransportError } from '@/plugins/net/error/TransportError.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { PronunciationDataModel } from './model/PronunciationDataModel.ts'
import { PronunTypeEnum } from './model/PronunTypeEnum.ts'
import { SymbolsAnswerCacheModel } from './model/SymbolsAnswerCacheModel.ts'
import { SymbolsHomeworkCache } from './model/SymbolsHomeworkCache.ts'
import { PronunciationAndWordPage } from './PronunciationAndWordPage.tsx'
import { SymbolsDetailsPage } from './SymbolsDetailsPage.tsx'
import styles from './SymbolsPage.module.css'
import { SymbolsWordReadPage } from './SymbolsWordReadPage.ts'
import { answersIn, knownAnswers, saveSymbolRequest, symbolAnswerRequest } from './saveSymbolRequest.ts'
import { symbolAnswers } from './symbolAnswers.ts'

interface SymbolsPageOptions {
  /** The homework that the symbol is for. */
  item?: TaskBadDetailsData
  /** In free practice. */
  symbolId?: string | null
}

/** One phonetic symbol: how it sounds, and the words that are read aloud for it. */
export class SymbolsPage extends AppWidget {
  item: TaskBadDetailsData | null
  readonly symbolId: string | null

  constructor({ item, symbolId }: SymbolsPageOptions) {
    super()
    this.item = item ?? null
    this.symbolId = symbolId ?? null
  }

  createState() {
    return new _SymbolsPageState()
  }
}

class _SymbolsPageState extends AppWidgetStateNetRequest<SymbolsPage> {
  private readonly _pageController = new PageController()
  private symbol: PronunciationDataModel | null = null
  private _currentPage = 0
  private isOpening = false
  /** Ends once the item is as the server has it now. */
  private following = Promise.resolve()

  override initState(): void {
    super.initState()
    void this._loadData()
  }

  /** The teacher may have sent the homework back. */
  protected override loadAgain(): void {
    if (this.loadDataStatus === 'failure') void this._loadData()
    if (this.widget.item) this.following = this.followItem(this.widget.item)
  }

  private async followItem(item: TaskBadDetailsData) {
    try {
      this.widget.item = withReceipt(await latestItem(this, item, { showLoading: false }))
    } catch (error) {
      this.printLog(String(error))
      this.isOutdated = true
    }
  }

  private async _loadData() {
    try {
      const symbol = await (this.widget.item ? this._getMaterialDetails() : this._getPronunciation())
      this.setState(() => {
        this.symbol = symbol
        this.loadDataStatus = symbol ? 'success' : 'failure'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  private async _getPronunciation(): Promise<PronunciationDataModel> {
    const { data } = await this.postTask(symbolAnswerRequest(this.widget), { returnSuccessOnly: true })
    return PronunciationDataModel.fromJson(data)
  }

  private async _getMaterialDetails(): Promise<PronunciationDataModel | null> {
    const request = itemMaterialRequest({ taskId: this.widget.item?.id ?? null, courseTask: null }, 1)
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    return MaterialDetailModel.fromJson(data).pronunciationData?.[0] ?? null
  }

  /** What was handed in; null when there is nothing. Fails without a line: all would look unread. */
  private async _getAnswer({ info }: PronunciationDataModel, userId: string, place: string) {
    const { item } = this.widget
    const lastRead = await SymbolsHomeworkCache.queryLastRead(userId, place)
    // The server may still have an earlier answer, or none.
    if (lastRead && isJustHandedIn(place)) return lastRead
    if (!item) return info
    if (!item.finished) return null
    try {
      return (await knownAnswers(this, this.widget).ask()) ?? lastRead
    } catch (error) {
      if (error instanceof TransportError) throw error
      this.printLog(String(error))
      return lastRead
    }
  }

  /** What the phone keeps is newer than what the server knows, unless that has it or no longer takes it. */
  private async _getCache(symbol: PronunciationDataModel) {
    const { item, symbolId } = this.widget
    const userId = UserData.loggedUserData?.id ?? ''
    const place = item?.id ?? symbolId ?? ''
    const kept = await SymbolsHomeworkCache.queryHomeworkAnswerCache(userId, place)
    if (kept?.wordReading?.length && item?.canRedo !== false) {
      const given = answersIn(saveSymbolRequest({ item, symbolId, symbol }, kept.readings, 0), this.widget)
      const isOpen = !(await arrivedBefore(userId, given, knownAnswers(this, this.widget)))
      if (isOpen) return { cache: kept, isOpen, info: null }
    }
    const cache = new SymbolsAnswerCacheModel()
    const info = await this._getAnswer(symbol, userId, place)
    if (info) cache.wordReading = symbolAnswers(info)
    return { cache, isOpen: false, info }
  }

  private async _startReading(symbol: PronunciationDataModel) {
    if (this.isOpening) return
    this.isOpening = true
    // The teacher may have sent it back, or the server was not in reach on the way back.
    if (this.widget.item?.canRedo === false) this.outdate()
    else this.loadOutdated()
    await GlobalLoading.during(this.following)
    try {
      const { item, symbolId } = this.widget
      const earlier = await GlobalLoading.during(this._getCache(symbol))
      if (!this.isOpen) return
      const words = freshCopy((symbol.alphabetList ?? []).flatMap(({ wordList }) => wordList ?? []))
      const page = new SymbolsWordReadPage(words, { item, symbolId, symbol, ...earlier })
      const result = await page.beingPush(this.context)
      // The answers may have arrived all the same, and must not be given twice.
      if (result instanceof PageStatusData && result.isUnsure) this.outdate()
    } catch (error) {
      this.tellFailure(error)
    } finally {
      this.isOpening = false
    }
  }

  /** No sound goes on behind another page, or after this one. */
  override didDisappear(isPop: boolean): void {
    void VLAudioPlayer.stop()
    super.didDisappear(isPop)
  }

  private _tabs({ type }: PronunciationDataModel): ReactNode {
    const labels = [PronunTypeEnum.fromValue(type)?.label ?? '', '发音字母及其组合']
    return (
      <div role="tablist" className={styles.tabs}>
        {labels.map((label, index) => (
          <button
            key={index}
            type="button"
            role="tab"
            aria-selected={index === this._currentPage}
            aria-label={label || '音标'}
            onClick={() => void this._pageController.animateToPage(index, { duration: 200, curve: 'linear' })}
          >
            {label}
          </button>
        ))}
      </div>
    )
  }

  private readonly _pageViewOnPageEndChanged = (index: number) =>
    this.setState(() => {
      this._currentPage = index
    })

  override widgetOfContent(): ReactNode {
    const { symbol } = this
    if (!symbol) return null
    const pages = [
      new SymbolsDetailsPage(symbol, this._currentPage === 0),
      new PronunciationAndWordPage(symbol),
    ]
    return (
      <div className={styles.content}>
        {this._tabs(symbol)}
        <div className={styles.pages}>
          {BasePageView.builder(
            this._pageController,
            (_, index) => (
              <KeepAliveWrapper>{pages[index]?.toElement()}</KeepAliveWrapper>
            ),
            pages.length,
            new QuicklyAlwaysScrollableScrollPhysics(),
            { onPageEndChanged: this._pageViewOnPageEndChanged },
          )}
        </div>
        <ActionPanel text="开始练习" onTap={() => void this._startReading(symbol)} />
      </div>
    )
  }

  override build(): ReactNode {
    return (
      <PicturePage picture="assets/images/bg_word.png" appBar={AppBarUtils.buildCommonAppBar(this.context)}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._loadData() })}
      </PicturePage>
    )
  }
}
