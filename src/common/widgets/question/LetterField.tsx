import { useCallback, useRef } from 'react'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import type { FocusNode } from '@/toolkit/FocusNode.ts'
import { isActionKey } from '@/toolkit/isActionKey.ts'
import styles from './LetterField.module.css'

interface LetterFieldProps {
  /** What a screen reader calls the field. */
  label: string
  focusNode: FocusNode
  /** Answers for how many of the letters, from the first on, there was a place. */
  onType: (letters: string) => number
  onErase: () => void
  /** The keyboard's own key to finish. Answers whether it has done something. */
  onDone?: () => boolean
}

/**
 * Stands at the start of the field. Most phone keyboards send no keys, and an empty field does not tell when they
 * delete: what they delete is this.
 */
const guard = '\u200b'

interface Letter {
  letter: string
  /** It has found a place, and is taken away from there when it leaves the field. */
  isTaken: boolean
}

const onlyGuard: readonly Letter[] = [{ letter: guard, isTaken: true }]

/** Without the blanks by which an input method parts what it composes. */
const lettersOf = (text: string) => [...text.replaceAll(/\s/g, '')]

/**
 * The unseen text field behind a row of letter boxes. There is one for all boxes and all words, so that the keyboard
 * never closes in between, and it takes whatever a keyboard sends: single letters, whole words, or a text that an input
 * method changes until it is done.
 */
export function LetterField({ label, focusNode, onType, onErase, onDone }: LetterFieldProps) {
  /** What the field held when it was last read. */
  const known = useRef(onlyGuard)

  const bind = useCallback(
    (field: HTMLInputElement | null) => {
      if (!field) return
      field.value = guard
      known.current = onlyGuard
      const release = focusNode.attach(field)
      // Letters typed before the guard would count as another text. An input method has a place of its own.
      const stayAtEnd = () => {
        const { length } = field.value
        if (document.activeElement !== field || known.current !== onlyGuard) return
        if (field.selectionStart !== length) field.setSelectionRange(length, length)
      }
      document.addEventListener('selectionchange', stayAtEnd)
      return () => {
        document.removeEventListener('selectionchange', stayAtEnd)
        release()
      }
    },
    [focusNode],
  )

  const read = (field: HTMLInputElement, isComposing: boolean) => {
    const before = known.current
    const now = lettersOf(field.value)
    const change = before.findIndex(({ letter }, index) => letter !== now[index])
    const kept = change < 0 ? before.length : change
    for (const { isTaken } of before.slice(kept)) if (isTaken) onErase()
    const added = now.slice(kept)
    const letters = added.join('').replaceAll(guard, '')
    let places = letters ? onType(letters) : 0
    // An input method would lose its place, and send its letters again.
    if (isComposing) {
      const isTaken = (letter: string) => letter === guard || places-- > 0
      known.current = [
        ...before.slice(0, kept),
        ...added.map(letter => ({ letter, isTaken: isTaken(letter) })),
      ]
    } else {
      field.value = guard
      known.current = onlyGuard
    }
  }

  return (
    <input
      ref={bind}
      className={styles.field}
      aria-label={label}
      inputMode="url"
      enterKeyHint={BuildConfig.isIOS ? 'done' : undefined}
      autoComplete="off"
      autoCorrect="off"
      autoCapitalize="none"
      spellCheck="false"
      onInput={({ currentTarget, nativeEvent }) => {
        // Only the kind of input tells it on older iPhones.
        const { isComposing, inputType } = nativeEvent as InputEvent
        // iPhones take away what was composed, only to write it again at once.
        if (inputType !== 'deleteCompositionText')
          read(currentTarget, isComposing ?? /Composition/.test(inputType))
      }}
      onCompositionEnd={({ currentTarget }) => read(currentTarget, false)}
      onKeyDown={event => {
        if (!isActionKey(event) || onDone?.()) return
        if (BuildConfig.isIOS) focusNode.unfocus()
      }}
    />
  )
}
