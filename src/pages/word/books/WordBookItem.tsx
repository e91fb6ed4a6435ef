import { useReducer } from 'react'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { PageContents } from '../model/PageContents.ts'
import { soundOfWord } from '../utils/wordSound.ts'
import { WordDetailsPage } from '../WordDetailsPage.tsx'
import styles from './WordBookItem.module.css'
import { useWordBookMode } from './WordBookMode.ts'

interface WordBookItemProps {
  word: PageContents
  /** The pupil says that the word is known. */
  onFamiliar: (word: PageContents) => void
  /** The word's own page has taken it out of the pupil's book. */
  onTakenOut: (word: PageContents) => void
}

/** A word in a list, to be heard, with its meaning. A tap leads to all about it. */
export function WordBookItem({ word, onFamiliar, onTakenOut }: WordBookItemProps) {
  const context = useBuildContext()
  const { isEdit, isShowParaphrase } = useWordBookMode()
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const { wordId, name, enSoundMark, enPronunciation, materialType } = word
  const isPhrase = materialType === WordMaterial.phrase

  const play = () =>
    playSound(soundOfWord({ id: wordId, name }, enPronunciation), ModuleKey.wordPracticeNew, text =>
      MessageDialog.showMessageDialog(context, text, { dialogStyle: 'one' }),
    )
  const showDetails = async () => {
    let isInBook = true
    let isClosed = false
    const takeOut = () => isClosed && !isInBook && onTakenOut(word)
    // The answer may come after the page has closed.
    const onCollected = (isCollected: boolean) => {
      isInBook = isCollected
      takeOut()
    }
    const options = { isWordPhrase: isPhrase, onCollected }
    await new WordDetailsPage(ModuleKey.wordPracticeNew, wordId ?? '', options).beingPush(context)
    isClosed = true
    takeOut()
  }
  const reveal = () => {
    word.showMeaning = true
    redraw()
  }

  const { paraphrase, standardParaphrase, textBookParaphrase, translate } = word
  const isHidden = !word.showMeaning && !isShowParaphrase
  const style = { fontSize: ScaleEdgeInset.vlSetWidth(12) }
  return (
    <article className={`${styles.item} ${isPhrase ? styles.phrase : ''}`}>
      <div className={styles.word}>
        <div className={styles.line}>
          <button type="button" className={styles.open} onClick={() => void showDetails()}>
            <b>{name}</b>
            {enSoundMark && <span>{enSoundMark}</span>}
          </button>
          <button
            type="button"
            aria-label={`播放${name}`}
            className={styles.play}
            onClick={() => void play()}
          >
            <img src="assets/images/word/单词本_播放单词.png" alt="" />
          </button>
        </div>
        <button
          type="button"
          aria-label={isHidden ? `显示${name}的释义` : undefined}
          className={`${styles.meaning} ${isHidden ? styles.hidden : ''}`}
          onClick={reveal}
        >
          {WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate, { style })}
        </button>
      </div>
      {isEdit ? (
        <button type="button" className={styles.familiar} onClick={() => onFamiliar(word)}>
          <img src="assets/images/word/单词本_已熟知.png" alt="" />
          已熟知
        </button>
      ) : (
        <img src="assets/images/icon_right_gray_18.png" alt="" className={styles.arrow} />
      )}
    </article>
  )
}
