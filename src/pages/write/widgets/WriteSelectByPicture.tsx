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

  /** Greys an option where another picture has it, or lets it go. */
  private markOption({ id }: OptionsTypeModel) {
    const options = this.question.libs.flatMap(lib => lib.titleType?.optionsTypeList ?? [])
    const same = options.filter(option => option.id === id)
    const isUsed = same.some(({ isChoice }) => isChoice)
    for (const option of same) option.isSelect = isUsed && !option.isChoice
  }

  private tapPicture(lib: WrittenLibModel) {
    this.setState(() => {
      this.lib = lib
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
    const options = lib.titleType?.optionsTypeList ?? []
    const before = options.find(({ isChoice }) => isChoice)
    for (const each of options) each.isChoice = each === option
    lib.pictureAnswer = option.getText
    if (before) this.markOption(before)
    this.markOption(option)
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
