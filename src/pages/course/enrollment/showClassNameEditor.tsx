import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { TextEditingController } from '@/toolkit/TextEditingController.ts'
import styles from './showClassNameEditor.module.css'

/** Has the pupil type the name of their class; null when they leave without it. */
export function showClassNameEditor(context: BuildContext, className: string): Promise<string | null> {
  const controller = new TextEditingController(className)
  return showModal<string>(
    context,
    close => (
      <section className={styles.card}>
        <h2 className={styles.title}>填写班级</h2>
        <div className={styles.field}>
          <VLTextField
            controller={controller}
            hintText="例如：不一班"
            autofocus
            maxLines={1}
            maxLength={60}
            textInputAction="done"
            cursorColor={0xfff87858}
            onSubmitted={close}
          />
        </div>
        <footer className={styles.buttons}>
          <button type="button" onClick={() => close()}>
            取消
          </button>
          <button type="button" className={styles.confirm} onClick={() => close(controller.text)}>
            确定
          </button>
        </footer>
      </section>
    ),
    { motion: 'dialog', barrierDismissible: false },
  )
}
