import type { MouseEvent, ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { insetsToCss } from '@/toolkit/insets.ts'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import { TextInput } from '@/toolkit/TextInput.tsx'
import { BlankBox, blankWidth } from './BlankBox.tsx'
import type { BlankFillInfo } from './BlankFillInfo.ts'

const white = 0xffffffff
const tinted = 0xfffff1ed

/** A review shows the whole answer, however long it is. */
const allLines = 99

/** How long after the action key a loss of focus belongs to it. */
const doneTime = 300

/** A tap on the number or the edge must not take the focus from the field. */
const keepFocus = (event: MouseEvent) => {
  if (!(event.target instanceof HTMLInputElement || event.target instanceof HTMLTextAreaElement))
    event.preventDefault()
}

const ids = new WeakMap<BlankFillInfo, number>()
let count = 0

/** Another blank in the same place gets a field of its own. */
function idOf(info: BlankFillInfo): number {
  const id = ids.get(info) ?? ++count
  ids.set(info, id)
  return id
}

/** The text field of a blank, inside the running text. */
export class BlankFillSpan extends BaseWidget {
  constructor(readonly info: BlankFillInfo) {
    super({ key: idOf(info) })
  }

  createState(): BlankFillSpanState {
    return new BlankFillSpanState()
  }
}

class BlankFillSpanState extends BaseWidgetState<BlankFillSpan> {
  private readonly _editingController = new TextEditingController()
  private doneTimer: ReturnType<typeof setTimeout> | null = null

  private get info(): BlankFillInfo {
    return this.widget.info
  }

  override initState(): void {
    this._editingController.text = this.info.text ?? ''
    if (this.info.enabled && this.info.state !== 'reviewing') {
      this.info.focusNode.addListener(this.followFocus)
    }
    super.initState()
  }

  /** The screen may have put another text into the blank, such as an answer of an earlier visit. */
  override didUpdateWidget(): void {
    this._editingController.text = this.info.text ?? ''
  }

  private readonly followFocus = () => {
    const { hasFocus } = this.info.focusNode
    this.printLog(`${this.info.infoId ?? ''}${hasFocus ? '成为焦点' : '失去焦点'}`)
    if (hasFocus) this.setState(() => (this.info.state = 'editing'))
    else if (!this.doneTimer) this._endEditing(false)
  }

  private _endEditing(isDone: boolean): void {
    if (this.info.state === 'reviewing') return
    this.setState(() => (this.info.state = 'normal'))
    this.info.onEditingComplete?.(this.info, isDone)
  }

  private readonly onSubmitted = () => {
    this.printLog('点击键盘上的完成')
    if (this.doneTimer) clearTimeout(this.doneTimer)
    this.doneTimer = setTimeout(() => (this.doneTimer = null), doneTime)
    this._endEditing(true)
  }

  override build(): ReactNode {
    const { info } = this
    const { first, second, third, fourth: border } = info.colors
    const isNumbered = info.number !== null
    const isReview = info.state === 'reviewing'
    const [color, background] = isNumbered ? this.numberedColors(first, third) : [first, third]
    const hint = isNumbered && info.state === 'normal' ? white : second
    return (
      // biome-ignore lint/a11y/noLabelWithoutControl: the field is inside the box
      <label onMouseDown={keepFocus}>
        <BlankBox
          number={info.number}
          width={info.width}
          height={info.height}
          radius={info.radius ?? 0}
          color={color}
          background={background}
          border={border}
        >
          <TextInput
            controller={this._editingController}
            focusNode={info.focusNode}
            label={`填空${info.number ?? ''}`}
            hintColor={hint}
            placeholder={info.placeholder ?? ''}
            maxLines={isReview ? allLines : info.fillType.maxLines}
            enabled={info.enabled && !isReview}
            keyboard="email"
            entersAtEnd
            selectable={!isNumbered}
            style={{
              minWidth: isNumbered ? blankWidth(info.width) : undefined,
              flex: 1,
              padding: info.contentPadding ? insetsToCss(info.contentPadding) : undefined,
              textAlign: info.textAlign,
            }}
            onChanged={text => (info.text = text)}
            onSubmitted={this.onSubmitted}
          />
        </BlankBox>
      </label>
    )
  }

  private numberedColors(color: number, background: number): [color: number, background: number] {
    const { state, text } = this.info
    if (state === 'editing') return [color, white]
    // White is the text of an unanswered blank, which the light tint would hide.
    if (state === 'reviewing') return [color, color === white ? background : tinted]
    return VLString.isNotEmpty(text) ? [color, tinted] : [white, color]
  }

  override dispose(): void {
    const { focusNode, state } = this.info
    focusNode.removeListener(this.followFocus)
    // The field goes without a word of the focus that it takes along.
    if (state === 'editing' && focusNode.hasFocus) this._endEditing(false)
    if (this.doneTimer) clearTimeout(this.doneTimer)
    super.dispose()
  }
}
