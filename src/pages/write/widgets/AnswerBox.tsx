import { useState } from 'react'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import styles from './AnswerBox.module.css'

interface AnswerBoxProps {
  text: string
  autofocus: boolean
  onChanged: (text: string) => void
}

/** A box for an answer in the pupil's own words. */
export function AnswerBox({ text, autofocus, onChanged }: AnswerBoxProps) {
  const [controller] = useState(() => new TextEditingController(text))
  const [focusNode] = useState(() => new FocusNode())
  const clear = () => {
    controller.text = ''
    onChanged('')
    focusNode.requestFocus()
  }
  return (
    <div className={styles.box}>
      <div className={styles.text}>
        <VLTextField
          controller={controller}
          focusNode={focusNode}
          hintText="请输入正确答案"
          keyboardType="email"
          cursorColor={0xffff7c53}
          autofocus={autofocus}
          onChanged={onChanged}
        />
      </div>
      <button type="button" aria-label="清空" className={styles.clear} onClick={clear}>
        <img src="assets/images/public/icon_clear_gray_60.png" alt="" />
      </button>
    </div>
  )
}
