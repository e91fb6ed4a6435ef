import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { AudioPlayerTitleBar } from '@/common/widgets/audio/AudioPlayerTitleBar.tsx'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { LockControlType } from '@/pages/shop/LockControlType.ts'
import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { type ReadingData, withoutMarks } from '@/pages/text/model/ReadingData.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { PageStatusData } from '@/publicModel/PageStatusData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { HeardText } from './HeardText.tsx'
import styles from './ListenAndReadTheText_ItemDetailPage.module.css'
import { ListenAndReadTheText_ItemTypeScoreModel } from './models/ListenAndReadTheText_ItemTypeScoreModel.ts'
import { PracticeCard } from './PracticeCard.tsx'
import { practiceOf } from './practiceOf.ts'
import { textReport } from './textReport.ts'

/** A text to listen to, with the ways of practising it. */
export class ListenAndReadTheText_ItemDetailPage extends AppWidget {
  constructor(
    readonly item: ReadingData,
    /** Of the module that the text belongs to. */
    readonly lockControlType: LockControlType,
    /** Asks the server for it again. Null when that fails. */
    readonly lockNow: () => Promise<LockControlType | null>,
  ) {
    super()
  }

  override createState() {
    return new ListenAndReadTheText_ItemDetailPageState()
  }
}

const { logOut, voucherEmpty, voucherExpired, locked, notLocked } = LockControlType
const second = 1000

class ListenAndReadTheText_ItemDetailPageState extends RefreshedState<ListenAndReadTheText_ItemDetailPage> {
  protected override readonly pageName = PageName.textDetail
  private _audioPlayerBar: AudioPlayerTitleBar | null = null
  private _toldLock: LockControlType = notLocked
  private _selectedSentence = 0
  private _scores: readonly ListenAndReadTheText_ItemTypeScoreModel[] = []
  /** Practised on this visit, of which the scores may not know yet. */
  private readonly _practised = new Set<number>()

  override initState(): void {
    super.initState()
    this._toldLock = this.widget.lockControlType
    const { audioUrl } = this.widget.item
    this._audioPlayerBar = new AudioPlayerTitleBar(position => this._selectSentence(position), {
      moduleKey: ModuleKey.textPractice,
      audioItem: VLString.isNotEmpty(audioUrl) ? new VLAudioItem(audioUrl) : null,
    })
  }

  override didDisappear(isPop: boolean): void {
    void (isPop ? VLAudioPlayer.stop() : VLAudioPlayer.pause())
    super.didDisappear(isPop)
  }

  /** Whoever logs in over the page takes it away without a word to it. */
  override dispose(): void {
    const { currentItem } = VLAudioPlayer.shared
    if (currentItem && currentItem === this._audioPlayerBar?.audioItem) void VLAudioPlayer.stop()
    super.dispose()
  }

  private async fetchScores(): Promise<ListenAndReadTheText_ItemTypeScoreModel[]> {
    const { id: materialId, materialType } = this.widget.item
    const userId = UserData.loggedUserData?.id ?? null
    const task = new VLDioRequestTask({
      path: '/apiv2/student/answer/getAnswerScore',
      data: {
        materialTypeId: 'content.material.newReading',
        userId,
        t: { materialId, userId, materialType },
      },
      showLoading: false,
    })
    const { data } = await this.postTask(task, { returnSuccessOnly: true })
    return readList(asMap(data)?.scoreByTypes, json => ListenAndReadTheText_ItemTypeScoreModel.fromJson(json))
  }

  protected async fetchContent() {
    if (this._toldLock !== notLocked && this.loadDataStatus === 'success') void this._refreshLock()
    const scores = await this.fetchScores()
    const practised = scores.filter(({ score }) => score !== null).length
    // The list of texts does not know of it yet.
    if ((this.widget.item.finishNum ?? 0) < practised) EnentBusUtils.eventBus.fire(new FinishItem())
    return () => {
      this._scores = scores
      return true
    }
  }

  /** The scores do not wait for it. */
  private async _refreshLock() {
    const lock = await this.widget.lockNow()
    if (lock) this._toldLock = lock
    else if (this.isInFront) this.toast('加载失败，请下拉刷新')
    this.setState()
  }

  /** The position is in milliseconds. */
  private _selectSentence(position: number) {
    const index = (this.widget.item.sentences ?? []).findIndex(
      ({ sectionBeginTime, sectionEndTime }) =>
        (sectionBeginTime ?? 0) * second <= position && position <= (sectionEndTime ?? 0) * second,
    )
    if (index < 0 || index === this._selectedSentence) return
    this.setState(() => {
      this._selectedSentence = index
    })
  }

  /** Who has just got a study card need not wait for the server. */
  private get _lock(): LockControlType {
    const { _toldLock: lock } = this
    const isOfCard = lock === voucherEmpty || lock === voucherExpired
    return isOfCard && UserData.loggedUserData?.lastVoucher?.expireStatus === false ? notLocked : lock
  }

  /** Answers whether the text stays closed. The pupil then knows why. */
  private _isClosed(): boolean {
    const { context, _lock: lock } = this
    if (lock === notLocked) return false
    if (lock === logOut) return this.isNotLoggedInAndShowMessage(context)
    if (lock === locked) {
      VipUtils.noPermission(context)
      return true
    }
    const card = UserData.loggedUserData?.lastVoucher ?? null
    return VipUtils.vipExpire(context, card, () => void openVipListPage(context))
  }

  private _practiceItemOnTap(score: ListenAndReadTheText_ItemTypeScoreModel, isPractised: boolean) {
    if (this._isClosed()) return
    void VLAudioPlayer.pause()
    if (isPractised) this._toReportPage(score)
    else void this._practise(score)
  }

  private async _practise({ type, label, score: earlier }: ListenAndReadTheText_ItemTypeScoreModel) {
    const ask = async () => (await this.fetchScores()).find(each => each.type === type)?.score
    const load = practiceOf(this.widget.item, type, label, { earlier, ask })
    if (!load) {
      this.toast('该课文暂无此练习')
      return
    }
    const result = await openScreen(this.context, load)
    if (!(result instanceof PageStatusData && result.refreshData)) return
    this._practised.add(type)
    // The scores may be long in coming, or the pupil gone before them.
    if (earlier === null) EnentBusUtils.eventBus.fire(new FinishItem())
    if (this.mounted) await this.load()
  }

  private _toReportPage(score: ListenAndReadTheText_ItemTypeScoreModel) {
    const again = () => this._practiceItemOnTap(score, false)
    const report = textReport(this.widget.item, score, again)
    if (report) void report.beingPush(this.context)
    else this.toast('数据异常')
  }

  override widgetOfContent(): ReactNode {
    const { item } = this.widget
    const translation = withoutMarks(item.translatedText)
    return (
      <div className={styles.page}>
        {this._scores.length > 0 && (
          <>
            <h2>专项训练</h2>
            <div className={styles.practices}>
              {this._scores.map((score, index) => (
                <PracticeCard
                  key={index}
                  score={score}
                  isLocked={this._lock.isLocked}
                  onTap={() =>
                    this._practiceItemOnTap(score, score.score !== null || this._practised.has(score.type))
                  }
                />
              ))}
            </div>
          </>
        )}
        <h2>课文详情</h2>
        <HeardText text={item} selected={this._selectedSentence} />
        <div className={styles.player}>{this._audioPlayerBar?.toElement()}</div>
        {VLString.isNotEmpty(translation) && (
          <p className={styles.translation}>{TextSpanUtils.getSpan(translation)}</p>
        )}
      </div>
    )
  }

  override build(): ReactNode {
    const { name, shortName } = this.widget.item
    const title = <h1 style={{ WebkitLineClamp: 1 }}>{TextSpanUtils.getSpan(name ?? shortName ?? '')}</h1>
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { title })}>{super.build()}</Scaffold>
    )
  }
}
