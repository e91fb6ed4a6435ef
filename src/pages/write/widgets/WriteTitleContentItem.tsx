import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import { MarkedText } from './MarkedText.tsx'
import { questionHelp } from './WriteQuestionItem.tsx'
import styles from './WriteTitleContentItem.module.css'

/** A page that is only read, such as the passage before the questions of a section. */
export class WriteTitleContentItem extends AppWidget {
  constructor(readonly question: WriteModel) {
    super()
  }

  createState() {
    return new WriteTitleContentItemState()
  }
}

class WriteTitleContentItemState extends AppWidgetState<WriteTitleContentItem> {
  override build(): ReactNode {
    const { question } = this.widget
    return (
      <>
        <div className={styles.page}>
          <div>{questionHelp(question)}</div>
          <MarkedText text={question.content} pictures={question.fileList} />
        </div>
        <img src="assets/images/write/icon_write_PanGR_Next.png" alt="向左滑动继续" className={styles.hint} />
      </>
    )
  }
}
