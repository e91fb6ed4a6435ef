import { hasRestedSince, loadedAt, noteLoaded } from '@/common/run/presence.ts'
import { isJustHandedIn, isToRepeat, noteStatus } from '@/common/run/receipts.ts'
import { placeOf } from '@/common/run/sendOnce.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { TextAnswerCacheModel } from '@/pages/text/cache/TextAnswerCacheModel.ts'
import { TextHomeworkCache } from '@/pages/text/cache/TextHomeworkCache.ts'
import { dropArrived } from '@/pages/text/homework/dropArrived.ts'
import { records } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { MaterialInfo } from '../model/MaterialInfo.ts'
import { PracticeAnswerScoreModel } from '../model/PracticeAnswerScoreModel.ts'
import { WalkmanPracticeEnum } from '../model/WalkmanPracticeEnum.ts'
import { TaskPlayer } from './TaskPlayer.ts'

const isReading = ({ materialCategory }: MaterialInfo) =>
  materialCategory === WalkmanPracticeEnum.reading.value
/** How the sentences are read aloud. */
const { value: readingType } = TextPracticeType.repeatBySentence

const scoreOf = (practice: MaterialInfo, scores: readonly PracticeAnswerScoreModel[]) =>
  scores.findLast(
    ({ materialId, materialCategory }) =>
      materialId === practice.materialId && materialCategory === practice.materialCategory,
  )

/** A material whose practices open once it has been heard to its end. */
export class PracticePlayer extends TaskPlayer {
  practiceLocked = true
  /** How many practices are still to be done. */
  pendingPracticeCount = 0
  /** What the phone keeps of the sentences that the pupil has read aloud. */
  answerCacheModel = new TextAnswerCacheModel()
  /** Scores are awaited once a practice was done since the server last told them. */
  private scoreState: 'unknown' | 'known' | 'awaited' = 'unknown'
  private scoreLoads = 0

  protected readonly nextItem = null
  protected readonly previousItem = null

  protected get tasks() {
    return [this.task]
  }

  get practices(): readonly MaterialInfo[] {
    return this.materialDetails?.materialList ?? []
  }

  private get cacheKey(): string {
    return `walkmanPractice_${this.userId ?? ''}_${this.task.id}_${this.materialDetails?.id}`
  }

  protected override async didLoadMaterial(): Promise<boolean> {
    const account = UserData.loggedUserData?.loginAccount ?? ''
    const [heard, answers] = await Promise.all([
      FlutterVLBaseMCPlugin.cacheGet(this.cacheKey).catch(() => null),
      TextHomeworkCache.queryTextHomeworkAnswerCache(account, this.task.id ?? '').catch(() => null),
    ])
    this.practiceLocked = String(heard) !== '1'
    this.answerCacheModel = answers ?? new TextAnswerCacheModel()
    void this.loadScores()
    return this.practiceLocked
  }

  protected onCompleted(): void {
    this.practiceLocked = false
    this.notifyListeners()
    FlutterVLBaseMCPlugin.cacheSet(this.cacheKey, '1').catch(error => VLLog.w('walkman', String(error)))
    void this.addPlayNum()
    this.stopsAfterCurrent()
  }

  /** Names a practice to whoever remembers what was handed in. */
  private placeOf(practice: MaterialInfo): string {
    return placeOf(isReading(practice) ? readingType : practice.materialId, this.task.id)
  }

  /** The item itself stays open until its last practice is done. */
  canRedo(practice: MaterialInfo): boolean {
    return this.task.handedIn().canRedo || this.isToRepeat(practice)
  }

  /** The server has the item open, though there is a result. */
  isToRepeat(practice: MaterialInfo): boolean {
    return isToRepeat(this.placeOf(practice))
  }

  /** The page is seen again. */
  appear(): void {
    const [first] = this.practices
    if (first && (this.areScoresOld || hasRestedSince(loadedAt(this.placeOf(first)), 'long')))
      void this.loadScores()
  }

  /** Whoever shows the item is still to hear that its last practice is done. */
  override close(): void {
    super.close()
    if (this.scoreState === 'awaited') void this.loadScores()
  }

  /** With `refresh` the pupil has just done a practice. It is unsure when the server may not count it. */
  async loadScores({ refresh = false, isUnsure = false } = {}): Promise<void> {
    if (refresh) this.scoreState = 'awaited'
    if (isUnsure) this.tellLists(this.task, isUnsure)
    await this.askScores().catch(error => VLLog.w('getHomeworkAnswerScore', String(error)))
  }

  /** Whether the scores are known. A practice that was done must not open as new, so this asks once more, or fails. */
  async knowsScores(): Promise<boolean> {
    if (this.areScoresOld) await this.askScores()
    return this.scoreState === 'known'
  }

  private get areScoresOld(): boolean {
    return this.scoreState !== 'known' || this.practices.some(({ isHandedIn }) => isHandedIn)
  }

  private async askScores() {
    this.scoreLoads += 1
    const { scoreLoads } = this
    const scores = await this.fetchScores()
    if (scoreLoads !== this.scoreLoads) return
    noteLoaded(this.practices.map(each => this.placeOf(each)))
    this.takeScores(scores)
    const { scoreState: before } = this
    this.scoreState = 'known'
    await this.dropArrived()
    if (this.pendingPracticeCount > 0) return
    const places = this.practices.map(each => this.placeOf(each))
    const isOpen = !this.task.finished
    if (before === 'unknown') noteStatus(places, { isOpen })
    if (before === 'awaited' && isOpen) this.tellLists(this.task, places.some(isToRepeat))
  }

  private dropArrived(): Promise<void> {
    const itemId = this.task.id ?? ''
    const kept = this.answerCacheModel
    const account = UserData.loggedUserData?.loginAccount ?? ''
    const ways = this.practices.filter(isReading).map(({ score }) => ({ practiceType: readingType, score }))
    const store = () => TextHomeworkCache.saveTextHomeworkAnswerCache(account, itemId, kept)
    return dropArrived({ itemId, kept, ways, store })
  }

  private async fetchScores(): Promise<PracticeAnswerScoreModel[]> {
    const { userId } = this
    const request = new VLDioRequestTask({
      path: '/apiv2/common/answer/getHomeworkAnswerScore',
      showLoading: false,
      data: {
        userId,
        homeworkFlag: HomeworkType.walkManPractice.value,
        t: { userId, itemId: this.task.id },
      },
    })
    const { data } = await this.postTask(request, { returnSuccessOnly: true })
    return records(PracticeAnswerScoreModel).read(data)
  }

  /** What the server has of a practice now. */
  async askScore(practice: MaterialInfo): Promise<number | null> {
    return scoreOf(practice, await this.fetchScores())?.score ?? null
  }

  private takeScores(scores: readonly PracticeAnswerScoreModel[]) {
    for (const practice of this.practices) {
      const { score, totalScore } = scoreOf(practice, scores) ?? practice
      const isHandedIn = score === null && isJustHandedIn(this.placeOf(practice))
      Object.assign(practice, { score, totalScore, isHandedIn })
    }
    this.pendingPracticeCount = this.practices.filter(({ isDone }) => !isDone).length
    if (this.pendingPracticeCount < this.practices.length) this.practiceLocked = false
    this.notifyListeners()
  }
}
