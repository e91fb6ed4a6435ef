import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { WordSelect } from '../model/WordSelect.ts'
import styles from './WordTiles.module.css'

interface WordTilesProps {
  words: readonly WordSelect[]
  lookOf: (word: WordSelect) => 'free' | 'gap' | 'placed' | 'right' | 'wrong'
  /** Null for words that are only to be looked at. */
  onTap: ((word: WordSelect) => void) | null
}

/** Words as tiles, one behind the other. */
export function WordTiles({ words, lookOf, onTap }: WordTilesProps) {
  return (
    <div className={styles.tiles}>
      {words.map((word, index) => {
        const look = lookOf(word)
        return (
          <button
            // A word that moves up is another button: a second thumb was not meant for it.
            key={`${index} ${word.word}`}
            type="button"
            className={`${styles.tile} ${styles[look]}`}
            disabled={look === 'gap' || onTap === null}
            onClick={() => onTap?.(word)}
          >
            {TextSpanUtils.getSpan(word.word)}
          </button>
        )
      })}
    </div>
  )
}
