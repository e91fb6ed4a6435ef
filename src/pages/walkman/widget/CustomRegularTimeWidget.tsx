import { useState } from 'react'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { type CloseModal, showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import styles from './CustomRegularTimeWidget.module.css'

function MinutesDialog({ close }: { close: CloseModal<number> }) {
  const [controller] = useState(() => new TextEditingController())
  const [focusNode] = useState(() => new FocusNode())
  const [text, setText] = useState('')
  const change = (typed: string) => {
    const digits = typed.replace(/\D/g, '')
    controller.text = digits
    setText(digits)
  }
  const clear = () => {
    change('')
    focusNode.requestFocus()
  }
  const isTyped = VLString.isNotEmpty(text)
  const confirm = () => {
    if (isTyped) close(Number(text))
  }
  return (
    <div className={styles.dialog}>
      <header className={styles.header}>
        <h2>自定义定时关闭</h2>
        <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
          <img src="assets/images/public/icon_delete_gray_60.png" alt="" />
        </button>
      </header>
      <div className={styles.field}>
        <VLTextField
          controller={controller}
          focusNode={focusNode}
          hintText="请输入分钟数"
          keyboardType="numeric"
          maxLines={1}
          autofocus
          onChanged={change}
          onEditingComplete={confirm}
        />
        {isTyped && (
          <button type="button" aria-label="清空" className={styles.clear} onClick={clear}>
            <img src="assets/images/public/icon_delete_48.png" alt="" />
          </button>
        )}
      </div>
      <AppCommonButton text="确定" enable={isTyped} onTap={confirm} />
    </div>
  )
}

/** The dialog in which the pupil types when the listening is to end. */
export class CustomRegularTimeWidget {
  /** Gives the minutes, or null when the pupil has changed their mind. */
  static customRegularTime(context: BuildContext): Promise<number | null> {
    return showModal<number>(context, close => <MinutesDialog close={close} />, { motion: 'dialog' })
  }
}
