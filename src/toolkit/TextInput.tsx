import { type CSSProperties, type KeyboardEvent, type MouseEvent, useCallback, useRef } from 'react'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { argbToCss } from './color.ts'
import type { FocusNode } from './FocusNode.ts'
import { isActionKey } from './isActionKey.ts'
import type { TextEditingController, TextFieldElement } from './TextEditingController.ts'
import styles from './TextInput.module.css'

interface TextInputProps {
  controller: TextEditingController
  focusNode: FocusNode
  /** What a screen reader calls the field. */
  label: string
  /** More than one wraps the text; the action key ends the typing all the same, unless it is "enter". */
  maxLines?: number
  enabled?: boolean
  placeholder?: string
  /** 0xAARRGGBB */
  hintColor?: number
  /** 0xAARRGGBB; that of the text when not given. */
  cursorColor?: number
  /** Longer input is refused. */
  maxLength?: number | undefined
  /** "email" is for English answers: it brings Latin letters. */
  keyboard?: 'text' | 'email' | 'numeric' | 'tel'
  actionKey?: 'done' | 'next' | 'search' | 'send' | 'enter'
  /** A tap into the field puts the cursor behind the text; a later tap puts it anywhere. */
  entersAtEnd?: boolean
  /** False keeps a double tap or a long press from selecting. */
  selectable?: boolean
  className?: string | undefined
  style?: CSSProperties
  onTap?: (() => void) | undefined
  onChanged?: ((text: string) => void) | undefined
  /** The keyboard's action key. The field keeps the focus. */
  onSubmitted?: () => void
}

/**
 * A plain text field without corrections that grows with its text. The browser alone holds the text, so that nothing
 * disturbs an input method or the cursor.
 */
export function TextInput(props: TextInputProps) {
  const {
    controller,
    focusNode,
    placeholder = '',
    hintColor = 0xff999999,
    maxLines = 1,
    enabled = true,
  } = props
  const entering = useRef(false)

  const bind = useCallback(
    (field: TextFieldElement | null) => {
      if (!field) return
      const grow = () => field.parentElement?.setAttribute('data-text', controller.text)
      const releases = [controller.subscribe(grow), controller.attach(field), focusNode.attach(field)]
      grow()
      return () => {
        for (const release of releases) release()
      }
    },
    [controller, focusNode],
  )

  const shared = {
    ref: bind,
    className: styles.field,
    disabled: !enabled,
    placeholder,
    maxLength: props.maxLength,
    'aria-label': props.label,
    // The keyboard that iPhones have for addresses lacks the comma and the colon.
    inputMode: props.keyboard === 'email' && DeviceSystem.isIOS ? 'text' : (props.keyboard ?? 'text'),
    enterKeyHint: props.actionKey ?? 'done',
    autoComplete: 'off',
    autoCorrect: 'off',
    autoCapitalize: 'none',
    spellCheck: 'false',
    onInput: () => props.onChanged?.(controller.text),
    onKeyDown: (event: KeyboardEvent) => {
      if (props.actionKey === 'enter' || !isActionKey(event)) return
      event.preventDefault()
      props.onSubmitted?.()
    },
    onFocus: () => props.entersAtEnd && controller.moveCursorToEnd(),
    onMouseDown: (event: MouseEvent) => {
      entering.current = !focusNode.hasFocus
      if (props.selectable === false && event.detail > 1) event.preventDefault()
    },
    onClick: () => {
      if (entering.current && props.entersAtEnd) controller.moveCursorToEnd()
      entering.current = false
      props.onTap?.()
    },
    onContextMenu: (event: MouseEvent) => props.selectable === false && event.preventDefault(),
  } as const
  const style = {
    ...props.style,
    '--lines': maxLines,
    '--hint': argbToCss(hintColor),
    '--cursor': props.cursorColor === undefined ? 'currentcolor' : argbToCss(props.cursorColor),
  }
  const isWrapping = maxLines > 1
  return (
    <span
      className={`${styles.frame} ${isWrapping ? styles.wrapping : ''} ${props.className ?? ''}`}
      style={style}
      data-placeholder={placeholder}
    >
      {isWrapping ? <textarea rows={1} cols={1} {...shared} /> : <input size={1} {...shared} />}
    </span>
  )
}
