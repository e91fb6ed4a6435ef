import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { PronunciationDataModel } from './model/PronunciationDataModel.ts'
import styles from './PronunciationAndWordPage.module.css'

/** The letters that write a sound, with words as examples. */
export class PronunciationAndWordPage extends AppWidget {
  constructor(readonly symbol: PronunciationDataModel) {
    super()
  }

  createState() {
    return new _PronunciationAndWordPageState()
  }
}

/** The word with its first such letters in colour. */
function wordWith(letters: string | null, name: string | null): ReactNode {
  const at = letters ? (name ?? '').indexOf(letters) : -1
  if (!name || !letters || at < 0) return name
  return (
    <>
      {name.slice(0, at)}
      <mark>{letters}</mark>
      {name.slice(at + letters.length)}
    </>
  )
}

class _PronunciationAndWordPageState extends AppWidgetState<PronunciationAndWordPage> {
  /** What was tapped last, until it has ended. */
  private playing: { word: WordDetailsModel; sound: VLAudioItem } | null = null

  override initState(): void {
    super.initState()
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (type === 'PlayerState' && item === this.playing?.sound && value !== 'playing')
        this.showPlaying(null)
    })
    this.vlAddStreamSubscription('player', changes)
  }

  private showPlaying(playing: typeof this.playing) {
    this.setState(() => {
      this.playing = playing
    })
  }

  private _playAudio(word: WordDetailsModel) {
    const url = filledText(word.enPronunciation) ?? filledText(word.usaPronunciation)
    if (!url) {
      this.showPlaying(null)
      this.toast('暂无音频')
      return
    }
    const sound = new VLAudioItem(url)
    this.showPlaying({ word, sound })
    void VLAudioPlayer.shared.play(sound, {
      audioPlayErrorCallBack: text => {
        if (this.playing?.sound === sound) this.showPlaying(null)
        this.showMessageDialogSingle(text)
      },
    })
  }

  private _word(word: WordDetailsModel, letters: string | null): ReactNode {
    const isPlaying = word === this.playing?.word
    return (
      <>
        <p className={styles.word}>
          <b>{wordWith(letters, word.name)}</b>
          {filledText(word.enSoundMark) ?? filledText(word.usaSoundMark)}
        </p>
        <button
          type="button"
          aria-label={`${isPlaying ? '播放中' : '播放'} ${word.name}`}
          onClick={() => this._playAudio(word)}
        >
          <img
            src={
              isPlaying
                ? 'assets/images/public/喇叭_正在播放_48.gif'
                : 'assets/images/public/喇叭_播放_48.png'
            }
            alt=""
          />
        </button>
      </>
    )
  }

  override build(): ReactNode {
    return (
      <div className={styles.page}>
        {(this.widget.symbol.alphabetList ?? []).map(({ name, wordList }, index) => (
          <section key={index} className={styles.letters}>
            <h2>{name}</h2>
            <ul>
              {(wordList ?? []).map((word, row) => (
                <li key={row}>{this._word(word, name)}</li>
              ))}
            </ul>
          </section>
        ))}
      </div>
    )
  }
}
