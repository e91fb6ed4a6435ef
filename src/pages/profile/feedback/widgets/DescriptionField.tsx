import type { InputEvent } from 'react'
import { charactersOf } from '@/common/utils/characters.ts'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import type { FocusNode } from '@/toolkit/FocusNode.ts'
import type { TextEditingController } from '@/toolkit/TextEditingController.ts'
import { CountedCard } from './CountedCard.tsx'
import styles from './DescriptionField.module.css'

interface DescriptionFieldProps {
  controller: TextEditingController
  focusNode: FocusNode
  onChanged: () => void
}

const mostCharacters = 200

/** Takes away what was entered beyond the limit, just before the cursor. */
function refuseExcess(field: HTMLTextAreaElement, controller: TextEditingController) {
  const excess = charactersOf(field.value).length - mostCharacters
  if (excess <= 0) return
  const { value, selectionEnd } = field
  const kept = charactersOf(value.slice(0, selectionEnd)).slice(0, -excess).join('')
  controller.text = kept + value.slice(selectionEnd)
  field.setSelectionRange(kept.length, kept.length)
}

/** What the pupil has to say, with how long it is. */
export function DescriptionField({ controller, focusNode, onChanged }: DescriptionFieldProps) {
  const limit = (target: EventTarget) => {
    if (target instanceof HTMLTextAreaElement) refuseExcess(target, controller)
    onChanged()
  }
  return (
    <CountedCard title="问题描述" count={charactersOf(controller.text).length} most={mostCharacters}>
      <div
        className={styles.field}
        // An input method would lose what it is composing.
        onInput={(event: InputEvent) => {
          if (!event.nativeEvent.isComposing) limit(event.target)
        }}
        onCompositionEnd={event => limit(event.target)}
      >
        <VLTextField
          controller={controller}
          focusNode={focusNode}
          hintText="请输入您需要反馈的问题详情"
          textInputAction="enter"
          maxLines={8}
        />
      </div>
    </CountedCard>
  )
}
