import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ModalRoute } from '@/toolkit/Route.ts'
import { WordDetailsPage } from '../WordDetailsPage.tsx'
import { SearchWordModel } from './SearchWordModel.ts'
import type { SearchWordPronunciation } from './SearchWordPronunciation.ts'
import { SearchWordTranslateItem } from './SearchWordTranslateItem.ts'
import styles from './WordDialog.module.css'
import { WordPronunciationSwitchWidgetV2 } from './WordPronunciationSwitchWidgetV2.tsx'

type Watcher = (isFirstOrLast: boolean) => void

/** What may stand around a word in a text. */
const aroundWords = ["'", ',', '.', ';', '"', '\n', ' ', '!', '?', '(', ')']

const refuse = (text: string) => {
  FlutterVLBaseMCPlugin.shared.toast(text).catch(() => {})
  return null
}

const play = ({ pronunciation }: SearchWordPronunciation) => {
  if (VLString.isNotEmpty(pronunciation)) void VLAudioPlayer.shared.playURL(pronunciation)
}

/** What the reply says of the word; null when it cannot be read. */
function readWord(data: unknown): SearchWordModel | null {
  try {
    return SearchWordModel.fromJson(data)
  } catch {
    return null
  }
}

/** A sheet with the dictionary entry of a word that the pupil met in a text. */
export class WordDialog extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly word: SearchWordModel,
    readonly onAppear?: Watcher,
    readonly onDisappear?: Watcher,
  ) {
    super({ moduleKey })
  }

  /** Looks the word up. Null when there is nothing to show, which the pupil has then been told. */
  static async asyncShow(
    moduleKey: ModuleKey,
    text: string,
    onAppear?: Watcher,
    onDisappear?: Watcher,
  ): Promise<WordDialog | null> {
    if (StringUtils.isChinese(text)) return refuse('抱歉，暂不支持中文字符')
    const name = VLString.trimStrings(VLString.replaceNonEnglishPunctuations(text), aroundWords)
    if (name === '') return null
    const task = new VLDioRequestTask({ path: '/apiv2/student/word/detailByName', data: { name } })
    try {
      const { data } = await DioClient.requestTask(task)
      const word = readWord(ResponseData.fromJson(data ?? {}).dataWhenSuccess('map'))
      if (word) return new WordDialog(moduleKey, word, onAppear, onDisappear)
      return refuse('暂无此单词数据，我们会尽快补充')
    } catch {
      return refuse('网络开了小差~')
    }
  }

  async showDialog({ navigator }: BuildContext): Promise<void> {
    this.onAppear?.(true)
    await navigator.push(new ModalRoute(() => this.toElement(), 'sheet'))
    this.onDisappear?.(true)
  }

  override createState() {
    return new _WordDialogState()
  }
}

class _WordDialogState extends AppWidgetState<WordDialog> {
  override build(): ReactNode {
    const { word, moduleKey } = this.widget
    const meanings = SearchWordTranslateItem.fromJsonString(word.translate) ?? []
    return (
      <section className={styles.sheet}>
        <h2 className={styles.name}>{word.name}</h2>
        <div className={styles.pronunciation}>
          <WordPronunciationSwitchWidgetV2 word={word} onPlay={play} />
        </div>
        {meanings.map(({ posName, translate }) => (
          <p key={`${posName} ${translate}`} className={styles.meaning}>
            <span className={styles.partOfSpeech}>{posName}</span>
            <span>{translate}</span>
          </p>
        ))}
        <button
          type="button"
          className={styles.more}
          onClick={() => void new WordDetailsPage(moduleKey, word.id).beingPush(this.context)}
        >
          单词详情
          <img src="assets/images/public/icon_right_blue_6x10.png" alt="" />
        </button>
      </section>
    )
  }

  override dispose(): void {
    void VLAudioPlayer.stop()
    super.dispose()
  }
}
