import { memo, useEffect, useRef } from 'react'
import type { Sentences } from '@/pages/text/model/Sentences.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { useLatestOf } from '@/toolkit/useLatest.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import styles from './MaterialText.module.css'
import { sentenceAt } from './sentenceAt.ts'

interface MaterialTextProps {
  player: MaterialPlayer
  material: ListenReadMaterialDetailsModel
  showTranslation: boolean
  /** Null for a text that has the whole screen already. */
  onTap: (() => void) | null
}

/** The text of a material. Where its sentences are known, the one that is heard stands out and stays in view. */
export function MaterialText({ player, material, showTranslation, onTap }: MaterialTextProps) {
  const { sections, originalText } = material
  const content =
    sections && sections.length > 0 ? (
      <FollowedText player={player} sentences={sections} showTranslation={showTranslation} />
    ) : (
      <p className={styles.plain}>
        {TextSpanUtils.getSpan(`${(originalText ?? '').replaceAll('#', '')}\u200b`)}
      </p>
    )
  return (
    <div className={styles.layer}>
      <div className={styles.box}>
        {onTap ? (
          <button type="button" className={styles.text} title="全屏查看" onClick={onTap}>
            {content}
          </button>
        ) : (
          <div className={styles.text}>{content}</div>
        )}
      </div>
      <img src="assets/images/walkman/蒙层上.png" alt="" className={styles.above} />
      <img src="assets/images/walkman/蒙层下.png" alt="" className={styles.below} />
    </div>
  )
}

interface FollowedTextProps {
  player: MaterialPlayer
  sentences: readonly Sentences[]
  showTranslation: boolean
}

/** From the top of the view to the sentence that is heard, in design lengths. A low view or a long sentence leaves less. */
const headroom = 200
const mostHeadroom = 0.4
/** The text needs a moment to take its new shape. */
const settleTime = 250

function FollowedText({ player, sentences, showTranslation }: FollowedTextProps) {
  const current = useLatestOf(player.progress, ({ position }) => sentenceAt(sentences, position))
  const list = useRef<HTMLSpanElement>(null)

  // A translation moves the sentence too.
  useEffect(() => {
    const timer = setTimeout(() => {
      const sentence = list.current?.children[current]
      const box = sentence?.closest(`.${styles.box}`)
      if (!(sentence instanceof HTMLElement) || !box) return
      const way = sentence.getBoundingClientRect().top - box.getBoundingClientRect().top
      const { clientHeight: height } = box
      const room = Math.max(0, height - sentence.offsetHeight)
      const above = Math.min(ScaleEdgeInset.vlSetWidth(headroom), height * mostHeadroom, room)
      const top = box.scrollTop + way - above
      box.scrollTo({ top, behavior: 'smooth' })
    }, settleTime)
    return () => clearTimeout(timer)
  }, [current, showTranslation])

  return (
    <span ref={list}>
      {sentences.map((sentence, index) => (
        <Sentence
          key={sentence.id ?? index}
          sentence={sentence}
          isHeard={index === current}
          showTranslation={showTranslation}
        />
      ))}
    </span>
  )
}

interface SentenceProps {
  sentence: Sentences
  isHeard: boolean
  showTranslation: boolean
}

const spansOf = (text: string | null) =>
  TextSpanUtils.getSpanList(TextSpanUtils.getRichStyleList(text ?? '', null))

const Sentence = memo(function Sentence({ sentence, isHeard, showTranslation }: SentenceProps) {
  const { originalText, translatedText } = sentence
  return (
    <span className={`${styles.sentence} ${isHeard ? styles.heard : ''}`} aria-current={isHeard}>
      <span>{spansOf(originalText)}</span>
      {showTranslation && <span>{spansOf(translatedText)}</span>}
    </span>
  )
})
