import type { ReactNode } from 'react'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { WriteDetailModel } from '../model/WriteDetailModel.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import styles from './PaperAnswerSheet.module.css'

interface PaperAnswerSheetProps {
  paper: WriteDetailModel
  header?: ReactNode
  footer?: ReactNode
  onBack: () => void
  chipOf: (lib: WrittenLibModel, question: WriteModel) => ReactNode
}

/** All libs of a paper by their numbers, section by section. */
export function PaperAnswerSheet({ paper, header, footer, onBack, chipOf }: PaperAnswerSheetProps) {
  const context = useBuildContext()
  const appBar = AppBarUtils.buildCommonAppBar(context, { titleText: '答题卡', onPressed: onBack })
  return (
    <PicturePage picture="assets/images/phonetic/bg_phonetic.png" appBar={appBar}>
      <div className={styles.panel}>
        {header}
        <div className={styles.sections}>
          {paper.titles.map((title, index) => (
            <section key={index}>
              <header className={styles.heading}>
                <h2>{title.getName}</h2>
                (已作答：{title.finishedLibCount}/{title.totalLibCount})
              </header>
              <div className={styles.chips}>
                {title.questions.flatMap((question, q) =>
                  question.libs.map((lib, l) => <div key={`${q} ${l}`}>{chipOf(lib, question)}</div>),
                )}
              </div>
            </section>
          ))}
        </div>
        {footer}
      </div>
    </PicturePage>
  )
}

interface LibChipProps {
  lib: WrittenLibModel
  /** A class with its colours. */
  look: string | undefined
  onTap: () => void
}

/** The number of a lib, in the colours of its answer. */
export function LibChip({ lib, look = '', onTap }: LibChipProps) {
  return (
    <button type="button" className={`${styles.chip} ${look}`} onClick={onTap}>
      {lib.index}
    </button>
  )
}
