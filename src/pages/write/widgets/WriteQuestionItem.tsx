import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import type { WriteModel } from '../model/WriteModel.ts'
import { WriteAudioPlayerWidget } from './WriteAudioPlayerWidget.tsx'
import { WriteDescriptionWidget } from './WriteDescriptionWidget.tsx'
import styles from './WriteQuestionItem.module.css'

/** Goes on from a question, which is named with its page. */
export type NextQuestion = (question: WriteModel, index: number) => void

/** The page on which a question is answered. The answers go straight into the question. */
export abstract class WriteQuestionItem extends AppWidget {
  constructor(
    readonly question: WriteModel,
    readonly index = 0,
    readonly onNext: NextQuestion | null = null,
  ) {
    super()
  }
}

/** What helps with a question: its description and its sound. */
export const questionHelp = (question: WriteModel): ReactNode => (
  <>
    {WriteDescriptionWidget.widgetBy(question.description)}
    {WriteAudioPlayerWidget.widgetBy(question)}
  </>
)

export abstract class WriteQuestionItemState<
  W extends WriteQuestionItem = WriteQuestionItem,
> extends AppWidgetState<W> {
  protected get question(): WriteModel {
    return this.widget.question
  }

  protected readonly _next = (): void => {
    const { onNext, question, index } = this.widget
    onNext?.(question, index)
  }

  /** Shown once the question is answered. */
  protected nextButton(isShown: boolean): ReactNode {
    return (
      isShown && (
        <EchoGuard>
          <div className={styles.next}>
            <AppCommonButton text="下一题" onTap={this._next} />
          </div>
        </EchoGuard>
      )
    )
  }

  /** The page of a question that scrolls as a whole, with a button that stays below it. */
  protected widgetOfPage(content: ReactNode, button: ReactNode): ReactNode {
    return (
      <div className={styles.page}>
        <div className={styles.content}>
          {questionHelp(this.question)}
          {content}
        </div>
        {button}
      </div>
    )
  }
}
