import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import type { WordQuizOptions } from './quiz/WordQuizPage.ts'
import type { RunKind } from './run/RunKind.ts'
import { WordRunButtons } from './run/WordRunButtons.tsx'
import { pushWordList } from './utils/pushWordList.ts'
import { WordDetailsPage } from './WordDetailsPage.tsx'
import styles from './WordPracticeFinishPage.module.css'
import { WordItemWidget } from './widget/WordItemWidget.tsx'
import { WordResultUIParams } from './widget/WordResultUIParams.ts'

type WordPracticeFinishOptions = Pick<WordQuizOptions, 'wordUnit' | 'moduleId' | 'again'>

/** What has become of the words of a practice. */
export class WordPracticeFinishPage extends AppWidget {
  constructor(
    readonly runKind: RunKind,
    readonly words: readonly WordDetailsModel[],
    readonly type: WordExamType,
    readonly seconds: number,
    moduleKey: ModuleKey,
    /** For another practice of the same kind. */
    readonly options: WordPracticeFinishOptions = {},
  ) {
    super({ moduleKey })
  }

  get isRead(): boolean {
    return this.type === WordExamType.wordRead || this.type === WordExamType.wordSymbols
  }

  override createState() {
    return new _WordPracticeFinishPageState()
  }
}

/** The pictures, from the lowest score on. */
const grades = [
  { from: 90, image: 'assets/images/word/单词_完成练习_SSS.png' },
  { from: 80, image: 'assets/images/word/单词_完成练习_SS.png' },
  { from: 70, image: 'assets/images/word/单词_完成练习_S.png' },
  { from: 60, image: 'assets/images/word/单词_完成练习_A.png' },
  { from: -Infinity, image: 'assets/images/word/单词_完成练习_B.png' },
]

function rowParamsOf({ type, isRead, runKind }: WordPracticeFinishPage): WordResultUIParams {
  const { wordReadingResultUIParams, wordListenAndWriteResultUIParams, wordSelectionResultUIParams } =
    WordResultUIParams
  const own = { showIndex: false, showArrow: true }
  if (isRead) {
    const hideScore = runKind === 2 && UserData.loggedUserData?.isExpired === true
    return { ...wordReadingResultUIParams, ...own, hideScore }
  }
  const isWritten = type === WordExamType.wordListenAndWrite
  return { ...(isWritten ? wordListenAndWriteResultUIParams : wordSelectionResultUIParams), ...own }
}

function scoreOf({ words, isRead }: WordPracticeFinishPage): number {
  if (words.length === 0) return 0
  const scores = words.map(({ score, wrongNum }) => (isRead ? (score ?? 0) : wrongNum === 0 ? 100 : 0))
  return scores.reduce((sum, score) => sum + score, 0) / words.length
}

class _WordPracticeFinishPageState extends AppWidgetStateNetRequest<WordPracticeFinishPage> {
  protected override readonly pageName = PageName.finishWordTraining
  private score = 0
  private image = ''
  private time = ''
  /** The pupil knows that a tap on a word explains it. */
  private tipsDismissed = true
  private readonly key = `wordPracticeFinish_${UserData.loggedUserData?.id ?? ''}`

  override initState(): void {
    super.initState()
    const { widget } = this
    this.score = scoreOf(widget)
    this.image = grades.find(({ from }) => this.score >= from)?.image ?? ''
    this.time = DateUtil.formatTime(widget.seconds)
    void this.isShowTips()
  }

  private async isShowTips() {
    const value = await FlutterVLBaseMCPlugin.cacheGet(this.key).catch(() => '1')
    this.setState(() => {
      this.tipsDismissed = String(value) === '1'
    })
  }

  private _showWord({ id, isPhrase }: WordDetailsModel) {
    FlutterVLBaseMCPlugin.cacheSet(this.key, '1').catch(() => {})
    this.setState(() => {
      this.tipsDismissed = true
    })
    const options = { isWordPhrase: isPhrase }
    void new WordDetailsPage(this.widget.moduleKey, id ?? '', options).beingPush(this.context)
  }

  /** Starts the same practice with other words, in place of this page. */
  private async pushWordListByType() {
    const { type, options } = this.widget
    const words = await pushWordList(this, type, options)
    if (!words) return
    const { again } = options
    if (again) await openScreen(this.context, () => again(words), { replaces: true })
    else this.vlPop()
  }

  override widgetOfContent(): ReactNode {
    const { words } = this.widget
    const params = rowParamsOf(this.widget)
    const figures = [
      ['数量', `${words.length}词`],
      ['得分', `${this.score.toFixed(1)}分`],
      ['耗时', this.time],
    ]
    return (
      <div className={styles.page}>
        <img src={this.image} alt="" className={styles.grade} />
        <dl className={styles.figures}>
          {figures.map(([label, value]) => (
            <div key={label}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
        <div className={styles.heading}>
          <h2>作答详情</h2>
          {!this.tipsDismissed && <span className={styles.tip}>点击查看单词释义</span>}
        </div>
        <div className={styles.rows}>
          {words.map((word, index) => (
            <button key={index} type="button" className={styles.row} onClick={() => this._showWord(word)}>
              <WordItemWidget index={index + 1} word={word} params={params} />
            </button>
          ))}
          {!this.tipsDismissed && (
            <img src="assets/images/word/单词_发音技巧提示.png" alt="" className={styles.hand} />
          )}
        </div>
      </div>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      backIcon: 'assets/images/public/icon_back_close.png',
    })
    const buttons = (
      <WordRunButtons
        onQuit={() => this.vlPop()}
        next="再学一组"
        onNext={() => void this.pushWordListByType()}
      />
    )
    return (
      <PicturePage
        picture="assets/images/bg_word.png"
        appBar={appBar}
        bottomBar={this.widget.runKind === 1 && buttons}
      >
        {this.widgetOfContent()}
      </PicturePage>
    )
  }
}
