import { type ReactNode, useEffect, useState } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { CustomProcessLine } from '@/common/widgets/question/CustomProcessLine.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { WrittenPage } from '../WrittenPage.ts'
import styles from './PaperFrame.module.css'

interface PaperFrameProps {
  /** All pages, of which one is shown. */
  pages: readonly WrittenPage[]
  current: number
  /** Stand in the app bar before the button of the answer sheet. */
  actions?: readonly ReactNode[]
  onBack: () => void
  onSheet: () => void
  /** The pager. */
  children: ReactNode
}

/** What stands around the pages of a paper: the section, how far the pupil is, and the way to the answer sheet. */
export function PaperFrame({ pages, current, actions = [], onBack, onSheet, children }: PaperFrameProps) {
  const context = useBuildContext()
  const { title, libCount = 0 } = pages[current] ?? {}
  const total = pages.at(-1)?.libCount ?? 0
  const sheetButton = (
    <button type="button" aria-label="答题卡" className={styles.sheet} onClick={onSheet}>
      <img src="assets/images/write/icon_write_answer_sheet.png" alt="" />
    </button>
  )
  const appBar = AppBarUtils.buildCommonAppBar(context, {
    titleText: title?.getName ?? '',
    onPressed: onBack,
    actions: [...actions, sheetButton],
  })
  return (
    <PicturePage picture="assets/images/phonetic/bg_phonetic.png" appBar={appBar}>
      <div className={styles.content}>
        {total > 0 && (
          <div className={styles.progress}>
            <div className={styles.bar}>
              <CustomProcessLine progress={libCount / total} />
            </div>
            <span>
              {libCount}/{total}
            </span>
          </div>
        )}
        <div className={styles.pages}>{children}</div>
      </div>
    </PicturePage>
  )
}

/** Draws itself anew every second, and nothing around it. */
export function TimeCount({ seconds }: { seconds: () => number }) {
  const [shown, setShown] = useState(seconds)
  useEffect(() => {
    const timer = setInterval(() => setShown(seconds()), 1000)
    return () => clearInterval(timer)
  }, [seconds])
  return (
    <span className={styles.time}>
      <img src="assets/images/write/icon_time_consuming.png" alt="用时" />
      {VLString.formatTime(shown)}
    </span>
  )
}
