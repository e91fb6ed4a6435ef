import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { SharedExercise } from '@/common/run/OtherDevice.ts'
import { uploadsKey } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { WordReadPage, WordReadPageState } from '@/pages/word/WordReadPage.tsx'
import type { WordResultUIParams } from '@/pages/word/widget/WordResultUIParams.ts'
import { QuicklyAlwaysScrollableScrollPhysics } from '@/plugins/base_ui/widgets/QuicklyAlwaysScrollableScrollPhysics.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import type { PronunciationDataModel } from './model/PronunciationDataModel.ts'
import type { SymbolsAnswerCacheModel } from './model/SymbolsAnswerCacheModel.ts'
import { SymbolsHomeworkCache } from './model/SymbolsHomeworkCache.ts'
import { SymbolsWordReadingAnswerCache } from './model/SymbolsWordReadingAnswerCache.ts'
import { answersIn, knownAnswers, saveSymbolRequest } from './saveSymbolRequest.ts'

interface SymbolReading {
  /** Null in free practice. */
  item: TaskBadDetailsData | null
  /** In free practice. */
  symbolId: string | null
  symbol: PronunciationDataModel
  /** What the pupil has read before. */
  cache: SymbolsAnswerCacheModel
  /** It comes from the phone, and still has to be handed in. */
  isOpen: boolean
  /** Else it comes from this. */
  info: string | null
}

/** The pupil reads the words of a phonetic symbol aloud, in homework or in free practice. */
export class SymbolsWordReadPage extends WordReadPage {
  constructor(
    words: readonly WordDetailsModel[],
    readonly reading: SymbolReading,
  ) {
    const { item } = reading
    super(ModuleKey.phoneticSymbolHomework, item ? 2 : 1, words, WordExamType.wordRead, {
      itemId: item?.id ?? null,
      homeworkType: HomeworkType.symbols,
      category: item?.category ?? null,
      redo: item?.finished ?? false,
    })
  }

  /** Under which the phone keeps the answers. */
  get cacheId(): string {
    return this.itemId ?? this.reading.symbolId ?? ''
  }

  override ossURLsItemItemId(): string {
    return uploadsKey(['Symbols_Word', this.cacheId], this.words)
  }

  override createState() {
    return new _SymbolsWordReadPageState(this.type)
  }
}

class _SymbolsWordReadPageState extends WordReadPageState<SymbolsWordReadPage> {
  protected override readonly handsInOnOpening = false
  protected override readonly needsRecording = false
  protected override readonly emptyText = '这个音标还没有单词'

  protected override get keepsAnswers(): boolean {
    return true
  }

  /** The pupil has just seen the words on the page of the symbol. */
  protected override get rowParams(): WordResultUIParams {
    return { ...super.rowParams, showContent: true }
  }

  protected override get canRedo(): boolean {
    return this.widget.reading.item?.canRedo ?? true
  }

  /** What the server has already is neither kept nor handed in again, unless the pupil has read something anew. */
  private get isKnown(): boolean {
    return !(this.widget.reading.isOpen || this._pageStatusData.refreshCache)
  }

  protected override get isUntouched(): boolean {
    return super.isUntouched || this.isKnown
  }

  protected override openAnswers(): void {
    const { cache } = this.widget.reading
    this.answerDataMap = cache.readings
    this.clock.add(cache.wordReadingTime)
  }

  /** The words can be read in any order. */
  protected override lockPages(): void {
    this._scrollPhysics = new QuicklyAlwaysScrollableScrollPhysics()
  }

  protected override async storeAnswers(): Promise<boolean> {
    if (this.isKnown) return true
    const answers = [...this.answerDataMap.values()].map(SymbolsWordReadingAnswerCache.ofReading)
    return this.store(answers, this._wasteTime)
  }

  protected override clearCache(): Promise<boolean> {
    return this.store(null, 0)
  }

  private store(wordReading: SymbolsWordReadingAnswerCache[] | null, wordReadingTime: number) {
    const { reading, cacheId } = this.widget
    const pupilId = this.pupil?.id
    Object.assign(reading.cache, { wordReading, wordReadingTime })
    if (!pupilId) return Promise.resolve(false)
    return SymbolsHomeworkCache.saveHomeworkAnswerCache(pupilId, cacheId, reading.cache)
  }

  protected override async saveAnswer(): Promise<void> {
    if (this.isUntouched) this.closePage()
    else await super.saveAnswer()
  }

  protected override get shared(): SharedExercise | null {
    const { reading, cacheId: place } = this.widget
    const { item, info: shown } = reading
    return item && { place, known: knownAnswers(this, reading), item, shown }
  }

  protected override sendAnswers(): Promise<boolean> {
    const { reading } = this.widget
    const request = saveSymbolRequest(reading, this.answerDataMap, this._wasteTime)
    const given = answersIn(request, reading)
    if (this.pupil) void SymbolsHomeworkCache.saveLastRead(this.pupil.id, given.place, given.result)
    return this.sendOnce(given, knownAnswers(this, reading), () => this.postAnswers(request))
  }

  protected override tellLists(isUnsure: boolean): void {
    const { item } = this.widget.reading
    if (item) new FinishHomeworkTask({ taskItem: item, isUnsure }).fireEvent()
  }

  /** With the answers also the page of the symbol is done, which tells so to whoever has opened it. */
  protected override leave(): void {
    const { navigator } = this.context
    const hub = navigator.routes.findLast(({ settings }) => settings.name === 'SymbolsPage')
    if (hub && this._pageStatusData.refreshData) navigator.removeRoute(hub, true)
    super.leave()
  }
}
