import { type CSSProperties, useLayoutEffect, useState } from 'react'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import { TextInput } from '@/toolkit/TextInput.tsx'
import styles from './VLTextField.module.css'

interface VLTextFieldProps {
  /** Holds the text. */
  controller?: TextEditingController
  focusNode?: FocusNode
  hintText?: string
  /** Colours are 0xAARRGGBB. */
  hintColor?: number
  border?: CSSProperties['border']
  /** A line below the text, at its end. */
  counterText?: string
  keyboardType?: 'text' | 'email' | 'numeric' | 'tel'
  /** "enter" begins a new line. */
  textInputAction?: 'done' | 'next' | 'search' | 'send' | 'enter'
  style?: CSSProperties
  autofocus?: boolean
  maxLines?: number
  maxLength?: number
  cursorColor?: number
  onChanged?: (text: string) => void
  /** The keyboard's action key. Without it the key closes the keyboard. */
  onEditingComplete?: () => void
  onSubmitted?: (text: string) => void
  onTap?: () => void
}

/** The module's text field, as wide as its surroundings. */
export function VLTextField(props: VLTextFieldProps) {
  const { hintText = '', border, counterText, autofocus = false } = props
  const [own] = useState(() => ({ controller: new TextEditingController(), focusNode: new FocusNode() }))
  const { controller, focusNode } = { ...own, ...props }
  useLayoutEffect(() => {
    if (autofocus) focusNode.requestFocus()
  }, [autofocus, focusNode])

  const submit = () => {
    if (props.onEditingComplete) props.onEditingComplete()
    else focusNode.unfocus()
    props.onSubmitted?.(controller.text)
  }
  return (
    <div className={styles.box} style={{ border }}>
      <TextInput
        controller={controller}
        focusNode={focusNode}
        label={hintText}
        placeholder={hintText}
        hintColor={props.hintColor ?? 0xffb3b3b9}
        keyboard={props.keyboardType ?? 'text'}
        actionKey={props.textInputAction ?? 'done'}
        maxLines={props.maxLines ?? 10}
        maxLength={props.maxLength}
        cursorColor={props.cursorColor ?? 0xfff87858}
        className={styles.text}
        style={{ ...props.style }}
        onChanged={props.onChanged}
        onSubmitted={submit}
        onTap={props.onTap}
      />
      {counterText && <div className={styles.counter}>{counterText}</div>}
    </div>
  )
}
