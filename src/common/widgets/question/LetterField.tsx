import { useCallback, useRef } from 'react'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import type { FocusNode } from '@/toolkit/FocusNode.ts'
import { isActionKey } from '@/toolkit/isActionKey.ts'
import styles from './LetterField.module.css'

interface LetterFieldProps {
  /** What a screen reader calls the field. */
  label: string
  focusNode: FocusNode
  onType: (letters: string) => void
  onErase: () => void
  /** The keyboard's own key to finish. Answers whether it has done something. */
  onDone?: () => boolean
}

/**
 * Stands at the start of the field. Most phone keyboards send no keys, and an empty field does not tell when they
 * delete: what they delete is this.
 */
const guard = '\u200b'

/** Without the blanks by which an input method parts what it composes. */
const lettersOf = (text: string) => [...text.replaceAll(/\s/g, '')]

/**
 * The unseen text field behind a row of letter boxes. There is one for all boxes and all words, so that the keyboard
 * never closes in between, and it takes whatever a keyboard sends: single letters, whole words, or a text that an input
 * method changes until it is done.
 */
export function LetterField({ label, focusNode, onType, onErase, onDone }: LetterFieldProps) {
  /** What the field held when it was last read. */
  const known = useRef(guard)

  const bind = useCallback(
    (field: HTMLInputElement | null) => {
      if (!field) return
      field.value = guard
      known.current = guard
      const release = focusNode.attach(field)
      // Letters typed before the guard would count as another text. An input method has a place of its own.
      const stayAtEnd = () => {
        const { length } = field.value
        if (document.activeElement !== field || known.current !== guard) return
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
    const before = lettersOf(known.current)
    const now = lettersOf(field.value)
    const change = before.findIndex((letter, index) => letter !== now[index])
    const kept = change < 0 ? before.length : change
    for (let erased = kept; erased < before.length; erased++) onErase()
    const letters = now.slice(kept).join('').replaceAll(guard, '')
    if (letters) onType(letters)
    // An input method would lose its place, and send its letters again.
    if (!isComposing) field.value = guard
    known.current = field.value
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
