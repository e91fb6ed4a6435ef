import type { ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { type AppButtonStyle, AppCommonButton } from './AppCommonButton.tsx'
import { DialogFrame } from './DialogFrame.tsx'
import { DialogTips } from './DialogTips.tsx'
import styles from './MessageDialog.module.css'
import { showModal } from './showModal.ts'

/** One button that only acknowledges, or two. */
export type DialogStyle = 'one' | 'tow'
export type DialogButtonStyle = 'blue' | 'orange'

type Action = (() => void) | null

export interface MessageDialogOptions {
  title?: string
  /** Shown under the plain message. */
  msgTextSpan?: ReactNode
  dialogStyle?: DialogStyle
  cancelText?: string
  confirmText?: string
  confirmButtonStyle?: AppButtonStyle
  dialogButtonStyle?: DialogButtonStyle
  /** Without effect: `dialogButtonStyle` alone gives the colours. */
  upColor?: number | null
  downColor?: number | null
  /** Both actions run after the dialog has closed. */
  cancelCallback?: Action
  confirmCallback?: Action
  /** A picture that takes the place of the header. */
  topBackground?: string | null
  /** Whether the system's back button or gesture closes the dialog. */
  onWillPop?: boolean
  /** False shows the tick box "不再提醒". */
  showAgain?: boolean
  showAgainCallback?: ((again: boolean) => void) | null
}

const buttonColors: Record<DialogButtonStyle, { upColor: number; downColor: number }> = {
  orange: { upColor: 0xfff87858, downColor: 0xfff87858 },
  blue: { upColor: 0xff1976ff, downColor: 0xff0565f3 },
}

interface DialogViewProps {
  message: string
  options: MessageDialogOptions
  /** Closes the dialog, then runs the action. */
  close: (action?: Action) => void
}

function Buttons({ options, close }: Omit<DialogViewProps, 'message'>) {
  const colors = buttonColors[options.dialogButtonStyle ?? 'orange']
  if (options.dialogStyle === 'one') return <AppCommonButton onTap={close} text="我知道了" {...colors} />
  return (
    <>
      <AppCommonButton
        onTap={() => close(options.cancelCallback)}
        text={options.cancelText ?? '取消'}
        buttonStyle="cancel"
      />
      <AppCommonButton
        onTap={() => close(options.confirmCallback)}
        text={options.confirmText ?? '确定'}
        buttonStyle={options.confirmButtonStyle ?? 'confirm'}
        {...colors}
      />
    </>
  )
}

function DialogView({ message, options, close }: DialogViewProps) {
  const { title = '温馨提示', topBackground, msgTextSpan, showAgain = true, showAgainCallback } = options
  return (
    <DialogFrame
      header={VLString.isNotEmpty(topBackground) ? topBackground : undefined}
      buttons={<Buttons options={options} close={close} />}
    >
      <h2 className={styles.title}>{title}</h2>
      <div className={styles.text}>
        {message && <p className={styles.message}>{message}</p>}
        {msgTextSpan && <div className={styles.message}>{msgTextSpan}</div>}
      </div>
      {!showAgain && <DialogTips showAgainCallback={showAgainCallback ?? null} />}
    </DialogFrame>
  )
}

/** The module's one modal message box. */
export class MessageDialog {
  /** Shows the dialog and returns at once; the pupil's choice comes through the callbacks. */
  static showMessageDialog(context: BuildContext, message: string, options: MessageDialogOptions = {}): void {
    const choice = showModal<Action>(
      context,
      close => <DialogView message={message} options={options} close={close} />,
      { motion: 'dialog', barrierDismissible: false, onWillPop: options.onWillPop ?? true },
    )
    void choice.then(action => action?.())
  }
}
