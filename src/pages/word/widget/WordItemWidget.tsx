import { WordUtils } from '@/common/utils/WordUtils.tsx'
import { ScoreTextSpan } from '@/plugins/base_kit/base/extension/ScoreTextSpan.tsx'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import styles from './WordItemWidget.module.css'
import type { WordResultUIParams } from './WordResultUIParams.ts'

interface WordItemWidgetProps {
  /** The number of the row. */
  index: number
  word: WordDetailsModel
  params: WordResultUIParams
}

function isItemDone({ isDone, answer, score, wrongNum }: WordDetailsModel, params: WordResultUIParams) {
  if (params.showContent) return true
  return params.doneByResult ? answer || score !== null || wrongNum > 0 : isDone
}

const notPractised = <span className={styles.notPractised}>未练习</span>

function Result({ word, params }: Omit<WordItemWidgetProps, 'index'>) {
  const { score, wrongNum, answer } = word
  if (!isItemDone(word, params)) return notPractised
  if (params.showScore) {
    if (score === null) return notPractised
    if (params.hideScore) return null
    return (
      <>
        {ScoreTextSpan(score.toFixed(1), score, 18, { fontWeight: 700 })}
        {ScoreTextSpan(' 分', score, 12)}
      </>
    )
  }
  if (params.showWrongCount && wrongNum > 0) return <span className={styles.wrong}>{`错${wrongNum}次`}</span>
  return params.showWrongCount || answer ? (
    <img className={styles.sign} src="assets/images/word/单词_看词选义_正确.png" alt="正确" />
  ) : (
    <img className={styles.sign} src="assets/images/word/单词_看词选义_错误.png" alt="错误" />
  )
}

/** A word with the pupil's result. Bars cover it until the pupil has done it. */
export function WordItemWidget({ index, word, params }: WordItemWidgetProps) {
  const { name, enSoundMark, paraphrase, standardParaphrase, textBookParaphrase, translate } = word
  const isDone = isItemDone(word, params)
  const meaning = WordUtils.showTranslate(paraphrase, standardParaphrase, textBookParaphrase, translate, {
    style: { whiteSpace: 'nowrap' },
  })
  return (
    <div className={styles.row}>
      {params.showIndex && <span className={styles.index}>{index}</span>}
      <div className={`${styles.word} ${isDone ? '' : styles.covered}`} aria-hidden={!isDone}>
        <p className={styles.line}>
          <b className={styles.name}>{name}</b>
          <span className={styles.soundMark}>{enSoundMark}</span>
        </p>
        {/* Deaf to taps: whoever looks for the meaning does not want to leave the list. */}
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: it does nothing */}
        <p className={styles.meaning} onClick={event => isDone && event.stopPropagation()}>
          {meaning}
        </p>
      </div>
      <span className={styles.result}>
        <Result word={word} params={params} />
      </span>
      {params.showArrow && (
        <img className={styles.arrow} src="assets/images/public/icon_next_gray.png" alt="" />
      )}
    </div>
  )
}
