import type { ReactNode } from 'react'
import { DraggableSheet } from '@/common/widgets/sheet/DraggableSheet.tsx'
import { DraggableSheetController } from '@/common/widgets/sheet/DraggableSheetController.ts'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { LibStrip } from './LibStrip.tsx'
import { Passage } from './Passage.tsx'
import styles from './PassageItemState.module.css'
import { questionHelp, type WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'

/** The pupil may have scrolled to the last option of the lib before. */
function showStart(lib: HTMLElement | null) {
  const sheet = lib?.offsetParent
  if (lib && sheet && sheet.scrollTop > lib.offsetTop) sheet.scrollTop = lib.offsetTop
}

/** A passage above a sheet, in which the pupil answers its libs one after the other. */
export abstract class PassageItemState<W extends WriteQuestionItem> extends WriteQuestionItemState<W> {
  protected readonly _controller = new DraggableSheetController()
  /** The place of the lib that is being answered. */
  protected position = 0

  protected get lib(): WrittenLibModel | null {
    return this.question.libs[this.position] ?? null
  }

  /** What there is to do for a lib. */
  protected abstract widgetOfLib(lib: WrittenLibModel): ReactNode

  override initState(): void {
    super.initState()
    this.markBlanks()
  }

  /** The blank of the lib stands out in the passage. */
  private markBlanks() {
    for (const blank of this.question.blankInfoListOfAllLib) {
      blank.state = blank === this.lib?.blankInfoList[0] ? 'editing' : 'normal'
    }
  }

  /** Does nothing behind the last lib. */
  protected showLib(position: number): void {
    if (position >= this.question.libs.length) return
    this.setState(() => {
      this.position = position
      this.markBlanks()
    })
  }

  protected widgetOfPassage(): ReactNode {
    return <Passage question={this.question} />
  }

  override build(): ReactNode {
    const { lib, question } = this
    const sheet = (
      <>
        <LibStrip libs={question.libs} current={lib} onTap={position => this.showLib(position)} />
        <EchoGuard key={this.position}>
          <div ref={showStart} className={styles.lib}>
            {lib && this.widgetOfLib(lib)}
          </div>
        </EchoGuard>
      </>
    )
    return (
      <DraggableSheet
        controller={this._controller}
        sheet={sheet}
        footer={this.nextButton(question.isFinished())}
      >
        <div className={styles.passage}>
          {questionHelp(question)}
          {this.widgetOfPassage()}
        </div>
      </DraggableSheet>
    )
  }
}
