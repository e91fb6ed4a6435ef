import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { WordDetailsModel } from './model/WordDetailsModel.ts'
import { strangeWordRequest } from './utils/strangeWordRequest.ts'
import { type Accent, pronunciationOf } from './utils/wordSound.ts'
import styles from './WordDetailsPage.module.css'
import { StrangeWordButton } from './widget/StrangeWordButton.tsx'
import { WordEntrySections } from './widget/WordEntrySections.tsx'

interface WordDetailsPageOptions {
  /** Shown between two words of a practice. */
  fromPractice?: boolean
  onContinue?: (() => void) | null
  /** A phrase of the material service, which no word book takes. */
  isWordPhrase?: boolean
  /** What a practice knows of the word: it is shown until the whole entry is there, also without a network. */
  known?: WordDetailsModel | null
  /** The pupil has put the word into the book of strange words, or taken it out. */
  onCollected?: (isCollected: boolean) => void
}

/** The dictionary entry of one word. */
export class WordDetailsPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly id: string,
    readonly options: WordDetailsPageOptions = {},
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new WordDetailsPageState()
  }
}

class WordDetailsPageState extends AppWidgetStateNetRequest<WordDetailsPage> {
  protected override readonly pageName = PageName.detailAfterError
  private word: WordDetailsModel | null = null
  /** The sections below the meaning, when the meaning was known before. */
  private rest: 'loading' | 'failure' | 'success' = 'loading'
  /** What the pupil has made of it here: an entry that was asked for before does not know. */
  private isStrangeWord: string | null = null

  override initState(): void {
    super.initState()
    this.word = this.widget.options.known ?? null
    if (this.word) this.loadDataStatus = 'success'
    void this._getTaskBadDetails()
  }

  private readonly _getTaskBadDetails = async () => {
    const { id, options } = this.widget
    const showLoading = !this.word
    const task = options.isWordPhrase
      ? new VLDioRequestTask({
          path: '/apiv2/common/material/detail',
          data: { materialTypeId: 'content.material.wordPhrase', t: id },
          hostMode: 2,
          showLoading,
        })
      : new VLDioRequestTask({ path: '/word/selectByPrimaryKey', data: { id }, bodyMode: 1, showLoading })
    try {
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      const word = WordDetailsModel.fromJson(data)
      word.isStrangeWord = this.isStrangeWord ?? word.isStrangeWord
      this.setState(() => {
        this.word = word
        this.rest = 'success'
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      if (this.word) this.showRest('failure')
      else this.showLoadFailure(error, { hasContent: false })
    }
  }

  private showRest(rest: typeof this.rest) {
    this.setState(() => {
      this.rest = rest
    })
  }

  private readonly _loadRest = () => {
    this.showRest('loading')
    void this._getTaskBadDetails()
  }

  private readonly _wordAddBook = async () => {
    const isCollected = this.word?.isStrangeWord === '1'
    try {
      await this.postTask(strangeWordRequest(this.widget.id, !isCollected), { returnSuccessOnly: true })
      this.setState(() => {
        this.isStrangeWord = isCollected ? '0' : '1'
        if (this.word) this.word.isStrangeWord = this.isStrangeWord
      })
      this.widget.options.onCollected?.(!isCollected)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _playAudio(word: WordDetailsModel, accent: Accent) {
    void playSound(pronunciationOf(word, accent), this.widget.moduleKey, text =>
      this.showMessageDialogSingle(text),
    )
  }

  /** Also for two taps in a row. */
  private readonly _continue = () => {
    const { navigator, route } = this.context
    if (!route?.isActive) return
    this.widget.options.onContinue?.()
    navigator.removeRoute(route)
  }

  private audioContent(word: WordDetailsModel, accent: Accent): ReactNode {
    const [country, soundMark, sound] =
      accent === 0
        ? ['美', word.usaSoundMark, word.usaPronunciation]
        : ['英', word.enSoundMark, word.enPronunciation]
    if (!StringUtils.isNotEmpty(sound)) return null
    return (
      <button
        type="button"
        aria-label={`播放${country}音`}
        className={styles.sound}
        onClick={() => this._playAudio(word, accent)}
      >
        <span>{soundMark ? `${country} / ${soundMark} /` : country}</span>
        <img src="assets/images/word/单词详情_播放.png" alt="" />
      </button>
    )
  }

  override widgetOfContent(): ReactNode {
    const { word } = this
    if (!word) return null
    const { name, paraphrase, standardParaphrase, textBookParaphrase, translate } = word
    const derivatives = WordUtils.getDerivativeWords(paraphrase)
    return (
      <div className={styles.page}>
        <header className={`${styles.word} ${this.widget.options.fromPractice ? styles.first : ''}`}>
          <h1 className={styles.name}>{name}</h1>
          <div className={styles.sounds}>
            {this.audioContent(word, 0)}
            {this.audioContent(word, 1)}
          </div>
          <p className={styles.meaning}>
            {WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate)}
          </p>
          {derivatives && <p className={styles.derivatives}>{derivatives}</p>}
        </header>
        {this.rest === 'success' && <WordEntrySections word={word} />}
        {this.rest === 'failure' && (
          <button type="button" className={styles.rest} onClick={this._loadRest}>
            更多释义加载失败，点击重试
          </button>
        )}
      </div>
    )
  }

  private _strangeWordButton(isTall: boolean): ReactNode {
    if (this.widget.options.isWordPhrase) return null
    const isCollected = this.word?.isStrangeWord === '1'
    return (
      <StrangeWordButton isCollected={isCollected} isTall={isTall} onTap={() => void this._wordAddBook()} />
    )
  }

  override build(): ReactNode {
    const { fromPractice, onContinue } = this.widget.options
    const page = fromPractice
      ? {
          bottomBar: (
            <footer className={styles.bar}>
              {this._strangeWordButton(true)}
              <button type="button" className={styles.continue} onClick={this._continue}>
                继续
              </button>
            </footer>
          ),
        }
      : {
          appBar: AppBarUtils.buildCommonAppBar(this.context, {
            background: 0xffffffff,
            actions: [this._strangeWordButton(false)],
          }),
        }
    const content = (
      <Scaffold background={0xfff6f6f9} {...page}>
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getTaskBadDetails() })}
      </Scaffold>
    )
    if (!onContinue) return content
    const goOn = () => {
      this._continue()
      return false
    }
    return <VLWillPopScope onWillPop={goOn}>{content}</VLWillPopScope>
  }
}
