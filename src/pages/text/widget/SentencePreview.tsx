import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { Sentences } from '../model/Sentences.ts'
import styles from './SentencePreview.module.css'
import { Translation } from './Translation.tsx'

interface SentencePreviewProps {
  /** Such as "第2/3组". */
  group: string
  sentences: readonly Sentences[]
  /** The one that is heard. */
  playing: Sentences | null
  onPlay: (sentence: Sentences) => void
}

/** Without markup, and with what is seen of what has two forms. */
const plain = (text: string | null) =>
  VLString.removeLabel(TextSpanUtils.convertRemoveLabel(VLString.convertRemoveText(text ?? '')))

/** Sentences to be learnt by heart: the pupil reads and hears them first. */
export function SentencePreview({ group, sentences, playing, onPlay }: SentencePreviewProps) {
  return (
    <section className={styles.panel}>
      <h2 className={styles.group}>{group}</h2>
      <ol>
        {sentences.map((sentence, index) => {
          const isPlaying = sentence === playing
          const picture = isPlaying
            ? 'assets/images/public/喇叭_正在播放_48.gif'
            : 'assets/images/public/喇叭_播放_48.png'
          return (
            <li key={index} className={styles.row}>
              <span className={styles.number}>{index + 1}</span>
              <div className={styles.text}>
                {TextSpanUtils.getSpan(plain(sentence.originalText))}
                {sentence.translatedText && <Translation text={plain(sentence.translatedText)} />}
              </div>
              <button
                type="button"
                className={styles.speaker}
                aria-label={`播放第${index + 1}句`}
                aria-pressed={isPlaying}
                onClick={() => onPlay(sentence)}
              >
                <img src={picture} alt="" />
              </button>
            </li>
          )
        })}
      </ol>
    </section>
  )
}
