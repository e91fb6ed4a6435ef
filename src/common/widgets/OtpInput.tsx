import type { KeyboardEvent, ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import type { TextEditingController } from '@/toolkit/TextEditingController.ts'
import type { GlobalKey } from '@/toolkit/Widget.tsx'
import styles from './OtpInput.module.css'

/** The box for one letter of a word. Its owner keeps it and moves the focus from box to box. */
export class OtpInput extends AppWidget {
  constructor(
    readonly controller: TextEditingController,
    readonly expected: string,
    readonly index: number,
    /** Hears every edit. */
    readonly onChanged: (text: string, index: number) => void,
    key: GlobalKey<OtpInputState>,
    /** Hears a backspace in the empty box. */
    readonly onBackspace: (index: number) => void,
    /** Shows whether the letter is right, and takes no other. Redraw the box after a change. */
    public checked = false,
    /** Stands apart from the box before it. */
    readonly leadingGap = false,
  ) {
    super({ key })
  }

  createState() {
    return new OtpInputState()
  }
}

/**
 * Stands unseen before the letter. Most phone keyboards send no keys, and an empty field does not tell when they
 * delete: what they delete is this.
 */
const guard = '\u200b'

const lettersOf = (text: string) => [...text.replaceAll(guard, '')]

export class OtpInputState extends AppWidgetState<OtpInput> {
  readonly focusNode = new FocusNode()
  private field: HTMLInputElement | null = null

  override initState(): void {
    super.initState()
    this.widget.controller.addListener(this.showText)
  }

  override didUpdateWidget(old: OtpInput): void {
    old.controller.removeListener(this.showText)
    this.widget.controller.addListener(this.showText)
    this.showText()
  }

  override build(): ReactNode {
    const { index, checked, leadingGap, controller, expected } = this.widget
    const isRight = controller.text.toLowerCase() === expected.toLowerCase()
    const look = checked ? (isRight ? styles.right : styles.wrong) : ''
    return (
      <input
        ref={this.bind}
        className={`${styles.box} ${leadingGap ? styles.apart : ''} ${look}`}
        aria-label={`第${index + 1}个字母`}
        disabled={checked}
        inputMode="url"
        enterKeyHint={BuildConfig.isIOS ? 'done' : undefined}
        autoComplete="off"
        autoCorrect="off"
        autoCapitalize="none"
        spellCheck={false}
        onInput={this.edit}
        onSelect={this.stayBehindLetter}
        onKeyDown={this.closeKeyboard}
      />
    )
  }

  override dispose(): void {
    this.widget.controller.removeListener(this.showText)
    super.dispose()
  }

  private readonly bind = (field: HTMLInputElement | null) => {
    this.field = field
    if (!field) return
    this.showText()
    const release = this.focusNode.attach(field)
    return () => {
      release()
      this.field = null
    }
  }

  private readonly showText = () => {
    const text = guard + this.widget.controller.text
    if (this.field && this.field.value !== text) this.field.value = text
  }

  private readonly edit = () => {
    const { controller, index, onChanged, onBackspace } = this.widget
    const value = this.field?.value ?? ''
    const before = controller.text
    const [letter = ''] = lettersOf(value)
    // A second letter is refused.
    if (before === '' || letter === '') controller.text = letter
    this.showText()
    if (controller.text !== before) onChanged(controller.text, index)
    else if (value === '') onBackspace(index)
  }

  private readonly stayBehindLetter = () => {
    const { field } = this
    if (field && field.selectionStart !== field.value.length) {
      field.setSelectionRange(field.value.length, field.value.length)
    }
  }

  private readonly closeKeyboard = ({ key }: KeyboardEvent) => {
    if (key === 'Enter' && BuildConfig.isIOS) this.focusNode.unfocus()
  }
}
