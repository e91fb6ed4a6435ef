import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { type CloseModal, showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './showHalfwayExit.module.css'
import { WordRunButtons } from './WordRunButtons.tsx'

interface HalfwayExit {
  /** How many words are missing. */
  count: number
  /** Whether the answers are kept for another visit. */
  isKept: boolean
  rows: readonly ReactNode[]
  onQuit: () => void
  onContinue: () => void
  /** The pupil has chosen neither, but closed the sheet. */
  onClose: () => void
}

/** Shows a pupil who wants to leave what is missing. Ends when the sheet closes, in whatever way. */
export async function showHalfwayExit(context: BuildContext, exit: HalfwayExit): Promise<void> {
  const sheet = (close: CloseModal<() => void>) => {
    const appBar = AppBarUtils.buildCommonAppBar(context, {
      backIcon: 'assets/images/public/icon_back_close.png',
      onPressed: () => close(),
    })
    const buttons = (
      <WordRunButtons
        onQuit={() => close(exit.onQuit)}
        next="继续学习"
        onNext={() => close(exit.onContinue)}
      />
    )
    return (
      <div className={styles.sheet}>
        <PicturePage picture="assets/images/bg_word.png" appBar={appBar} bottomBar={buttons}>
          <div className={styles.content}>
            <img src="assets/images/word/单词练习_中途退出.png" alt="" className={styles.picture} />
            <p className={styles.text}>
              你还有<b> {exit.count} </b>个单词没练习完哦~
              {exit.isKept && <span>退出后，将自动保存原有作答进度。</span>}
            </p>
            <h2 className={styles.heading}>作答详情</h2>
            <div className={styles.rows}>{exit.rows}</div>
          </div>
        </PicturePage>
      </div>
    )
  }
  const action = await showModal(context, sheet, { barrierDismissible: false })
  if (action) action()
  else exit.onClose()
}
