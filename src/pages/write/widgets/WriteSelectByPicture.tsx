import type { ReactNode } from 'react'
import { DraggableSheet } from '@/common/widgets/sheet/DraggableSheet.tsx'
import { DraggableSheetController } from '@/common/widgets/sheet/DraggableSheetController.ts'
import type { OptionsTypeModel } from '../model/OptionsTypeModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import { MarkedText } from './MarkedText.tsx'
import { PictureCell, ReviewedPicture, rightTextsOf } from './PictureCell.tsx'
import { questionHelp, WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'
import styles from './WriteSelectByPicture.module.css'

/** Pictures, each of which gets one of the same options. */
export class WriteSelectByPicture extends WriteQuestionItem {
  createState() {
    return new WriteSelectByPictureState()
  }
}

const lookOf = ({ isChoice, isSelect }: OptionsTypeModel) =>
  isChoice ? styles.chosen : isSelect ? styles.used : ''

class WriteSelectByPictureState extends WriteQuestionItemState<WriteSelectByPicture> {
  private readonly _controller = new DraggableSheetController()
  private lib: WrittenLibModel | null = null
  /** What the pupil has picked for this picture since they came to it. */
  private lastId: string | null = null

  /** Greys an option of the other pictures, or lets it go. */
  private markOption(id: string | null, isSelect: boolean) {
    const options = this.question.libs.flatMap(lib => lib.titleType?.optionsTypeList ?? [])
    for (const option of options) if (option.id === id && !option.isChoice) option.isSelect = isSelect
  }

  private tapPicture(lib: WrittenLibModel) {
    this.setState(() => {
      this.lib = lib
      this.lastId = null
    })
  }

  private tapOption(lib: WrittenLibModel, option: OptionsTypeModel) {
    if (option.isSelect) {
      this.setState(() => {
        option.isSelect = false
      })
      return
    }
    if (option.isChoice) return
    for (const each of lib.titleType?.optionsTypeList ?? []) each.isChoice = each === option
    lib.pictureAnswer = option.getText
    if (this.lastId !== null) this.markOption(this.lastId, false)
    this.lastId = option.id
    this.markOption(option.id, true)
    lib.setAnswerResultOnChoice()
    this.question.isFinished({ reload: true })
    this.setState()
  }

  private widgetOfSheet(lib: WrittenLibModel): ReactNode {
    return (
      <>
        <h2 className={styles.heading}>请选择图片对应的编号</h2>
        <div className={styles.options}>
          {lib.titleType?.optionsTypeList?.map((option, index) => (
            <button
              key={index}
              type="button"
              className={`${styles.option} ${lookOf(option)}`}
              aria-pressed={option.isChoice}
              onClick={() => this.tapOption(lib, option)}
            >
              {option.getText}
            </button>
          ))}
        </div>
      </>
    )
  }

  override build(): ReactNode {
    const { question, lib } = this
    return (
      <DraggableSheet
        controller={this._controller}
        sheet={lib && this.widgetOfSheet(lib)}
        footer={lib && this.nextButton(question.isFinished({ reload: true }))}
      >
        <div className={styles.content}>
          {questionHelp(question)}
          <MarkedText text={question.content} pictures={question.fileList} />
          <div className={styles.pictures}>
            {question.libs.map((each, index) => (
              <PictureCell
                key={index}
                lib={each}
                isCurrent={each === lib}
                onTap={() => this.tapPicture(each)}
              />
            ))}
          </div>
        </div>
      </DraggableSheet>
    )
  }
}

/** Groups of five, each behind its numbers: "1-5 ABCDA   6-7 BC". */
function inGroups(texts: readonly string[]): string {
  const separator = texts.some(text => text.length > 1) ? ' ' : ''
  const starts = texts.flatMap((_, index) => (index % 5 === 0 ? index : []))
  return starts
    .map(start => {
      const group = texts.slice(start, start + 5)
      return `${start + 1}-${start + group.length} ${group.join(separator)}`
    })
    .join('   ')
}

export const pictureChoice: QuestionType = {
  Item: WriteSelectByPicture,
  isPassage: true,
  review: ({ content, fileList, libs }) => (
    <>
      <MarkedText text={content} pictures={fileList} />
      <div className={styles.pictures}>
        {libs.map((lib, index) => (
          <ReviewedPicture key={index} lib={lib} number={index + 1} />
        ))}
      </div>
    </>
  ),
  rightAnswersOf: ({ libs }) => inGroups(libs.flatMap(rightTextsOf)),
}
