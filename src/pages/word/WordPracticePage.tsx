import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { modulesOfChannel, modulesRequest, recommendations } from '@/pages/home/homeRequests.ts'
import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { chooseWordUnit } from './books/chooseWordUnit.ts'
import { WordBookCache } from './model/WordBookCache.ts'
import type { WordBookModelV2 } from './model/WordBookModelV2.ts'
import type { WordUnitModel } from './model/WordUnitModel.ts'
import { pushWordList } from './utils/pushWordList.ts'
import { type WordBookOptions, WordBookPage } from './WordBookPage.tsx'
import styles from './WordPracticePage.module.css'
import { WordPracticeRecordPage } from './WordPracticeRecordPage.tsx'
import { WordPracticeHeader } from './widget/WordPracticeHeader.tsx'
import { openWordRun } from './wordModes.ts'

interface WordPracticeOptions {
  title?: string | null
  /** The word module that led here. Its words are those of the chosen book. */
  moduleId?: string | null
  /** 1: the pupil's study card does not include reading aloud. */
  lockStatus?: number
  showSelfCheck?: boolean
}

const locked = 1

/** Where pupils choose how to practise the words of a unit, or those of their own book of strange words. */
export class WordPracticePage extends AppWidget {
  readonly title: string | null
  readonly moduleId: string | null
  readonly lockStatus: number
  readonly showSelfCheck: boolean

  constructor(
    /** That of the practices; the page itself belongs to word practice in any case. */
    moduleKey: ModuleKey,
    readonly sceneTypeEnum: SceneTypeEnum,
    options: WordPracticeOptions = {},
  ) {
    super({ moduleKey })
    this.title = options.title ?? null
    this.moduleId = options.moduleId ?? null
    this.lockStatus = options.lockStatus ?? 0
    this.showSelfCheck = options.showSelfCheck ?? false
  }

  /** A list of words, from which a practice like this one opens in turn. */
  static wordBook(options?: WordBookOptions): WordBookPage {
    const toPractice = (book: WordBookOptions) =>
      new WordPracticePage(ModuleKey.strangeWord, SceneTypeEnum.vocabularyBook, book)
    return new WordBookPage(toPractice, options)
  }

  override createState() {
    return new WordPracticePageState()
  }
}

interface Tile {
  type: WordExamType
  image: string
  /** A study card may not include it. */
  isGated?: boolean
}

const tiles: readonly Tile[] = [
  { type: WordExamType.wordRead, image: 'assets/images/word/单词练习_朗读单词.png', isGated: true },
  { type: WordExamType.wordSymbols, image: 'assets/images/word/单词练习_识读音标.png', isGated: true },
  { type: WordExamType.wordLookAndChoiceMeanings, image: 'assets/images/word/单词练习_看词选义.png' },
  { type: WordExamType.wordLookAndChoice, image: 'assets/images/word/单词练习_看义选词.png' },
  { type: WordExamType.wordListenAndChoiceMeanings, image: 'assets/images/word/单词练习_听词选义.png' },
  { type: WordExamType.wordListenAndWrite, image: 'assets/images/word/单词练习_听音拼写.png' },
]

function TileButton({ label, image, onTap }: { label: string; image: string; onTap: () => void }) {
  return (
    <button type="button" className={styles.tile} onClick={onTap}>
      <img src={image} alt="" />
      {label}
    </button>
  )
}

class WordPracticePageState extends AppWidgetStateNetRequest<WordPracticePage> {
  protected override readonly pageName = PageName.wordTraining
  private wordBook: WordBookModelV2 | null = null
  private wordUnit: WordUnitModel | null = null

  override getModule(): ModuleKey {
    return ModuleKey.wordPracticeNew
  }

  override initState(): void {
    super.initState()
    if (VLString.isNotEmpty(this.widget.moduleId)) this._takeChoice()
  }

  private _takeChoice() {
    this.wordBook = WordBookCache.currentBook
    this.wordUnit = WordBookCache.currentUnit
  }

  private practice(type: WordExamType) {
    const { context } = this
    if (this.widget.lockStatus !== locked) {
      void this.pushWordListByType(type)
      return
    }
    const toCards = () => {
      if (!this.isNotLoggedInAndShowMessage(context)) void openVipListPage(context)
    }
    const card = UserData.loggedUserData?.lastVoucher ?? null
    if (!VipUtils.vipExpire(context, card, toCards)) void this._practiseUnlessLocked(type)
  }

  /** The pupil may have got another study card since the module was loaded. */
  private async _practiseUnlessLocked(type: WordExamType) {
    const pupil = UserData.loggedUserData
    if (!pupil) return
    try {
      const request = modulesRequest(pupil, [recommendations], true)
      const { data } = await this.postTask(request, { returnSuccessOnly: true })
      const modules = modulesOfChannel(data, recommendations)
      const module = modules.find(({ id }) => id === this.widget.moduleId)
      if (module && module.lockStatus !== locked) await this.pushWordListByType(type)
      else if (this.mounted) VipUtils.noPermission(this.context)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  /** Fetches words, and opens the practice with them. */
  private async pushWordListByType(type: WordExamType) {
    const words = await pushWordList(this, type, { wordUnit: this.wordUnit, moduleId: this.widget.moduleId })
    if (words) await this._open(type, this.widget.moduleKey, words)
  }

  private _open(
    type: WordExamType,
    moduleKey: ModuleKey,
    words: Parameters<typeof openWordRun>[1]['words'] = [],
  ) {
    const { moduleId, sceneTypeEnum } = this.widget
    const { wordUnit } = this
    return openWordRun(this.context, {
      runKind: 1,
      type,
      moduleKey,
      words,
      wordUnit,
      moduleId,
      sceneTypeEnum,
    })
  }

  private readonly _changeUnit = async () => {
    const unit = await chooseWordUnit(this.context, this.widget.moduleId, this.wordBook)
    if (!this.mounted || !unit) return
    await WordBookCache.readCache()
    this.setState(() => this._takeChoice())
  }

  private readonly _showWords = () => {
    const { wordBook, wordUnit, context } = this
    const { moduleId, lockStatus } = this.widget
    if (!wordBook) this.toast('单词本数据异常!')
    else if (!wordUnit) this.toast('单词单元数据异常!')
    else {
      void WordPracticePage.wordBook({ wordUnit, moduleId, lockStatus }).beingPush(context)
    }
  }

  private readonly _showRecord = () =>
    void new WordPracticeRecordPage(this.wordUnit, this.widget.moduleId).beingPush(this.context)

  override widgetOfContent(): ReactNode {
    const { sceneTypeEnum, showSelfCheck } = this.widget
    const selfCheck = () => void this._open(WordExamType.wordSelfCheck, ModuleKey.wordPracticeNew)
    return (
      <div className={styles.page}>
        {sceneTypeEnum !== SceneTypeEnum.vocabularyBook && (
          <WordPracticeHeader
            book={this.wordBook}
            unit={this.wordUnit}
            showWordCount={showSelfCheck}
            onChangeUnit={() => void this._changeUnit()}
            onWords={this._showWords}
            onRecord={this._showRecord}
          />
        )}
        <section className={styles.panel}>
          {showSelfCheck && (
            <>
              <h2>检测</h2>
              <div className={styles.tiles}>
                <TileButton
                  label="单词自检"
                  image="assets/images/word/单词练习_单词自检.png"
                  onTap={selfCheck}
                />
              </div>
            </>
          )}
          <h2>练习</h2>
          <div className={styles.tiles}>
            {tiles.map(({ type, image, isGated }) => (
              <TileButton
                key={type.value}
                label={type.label}
                image={image}
                onTap={() => (isGated ? this.practice(type) : void this.pushWordListByType(type))}
              />
            ))}
          </div>
        </section>
      </div>
    )
  }

  override build(): ReactNode {
    const titleText = this.widget.title ?? '生词本'
    return (
      <PicturePage
        picture="assets/images/phonetic/bg_phonetic.png"
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText })}
      >
        {this.widgetOfContent()}
      </PicturePage>
    )
  }
}
