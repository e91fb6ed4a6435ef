import type { ReactNode } from 'react'
import { VLList } from '@/plugins/base_kit/base/extension/VLList.ts'
import { EchoGuard } from '@/toolkit/EchoGuard.tsx'
import type { TitleType } from '../model/TitleType.ts'
import type { WordSelect } from '../model/WordSelect.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import type { QuestionType } from '../QuestionType.ts'
import { WordTiles } from './WordTiles.tsx'
import styles from './WriteMakeSentenceItem.module.css'
import { questionHelp, WriteQuestionItem, WriteQuestionItemState } from './WriteQuestionItem.tsx'

/** Words that the pupil puts together to a sentence. */
export class WriteMakeSentenceItem extends WriteQuestionItem {
  createState() {
    return new WriteMakeSentenceItemState()
  }
}

class WriteMakeSentenceItemState extends WriteQuestionItemState<WriteMakeSentenceItem> {
  /** In an order of their own. Those that stand in the sentence leave a gap. */
  private pool: readonly WordSelect[] = []

  private get body(): TitleType | null {
    return this.question.libs[0]?.titleType ?? null
  }

  private get placed(): WordSelect[] {
    return this.body?.answerWordList ?? []
  }

  override initState(): void {
    super.initState()
    this.pool = VLList.shuffled(this.body?.splitWordOfAnswer ?? [])
    for (const tile of this.pool) tile.select = false
    for (const { word } of this.placed) {
      const tile = this.pool.find(each => each.word === word && !each.select)
      if (tile) tile.select = true
    }
  }

  /** Half a sentence is checked too, but shows no way on yet. */
  private changed({ reload = true } = {}) {
    for (const lib of this.question.libs) lib.setAnswerResultOnMakeSentence()
    if (reload) this.question.isFinished({ reload })
    this.setState()
  }

  private readonly place = (tile: WordSelect) => {
    if (tile.select) return
    this.placed.push(tile.copyWith())
    tile.select = true
    this.changed({ reload: this.placed.length === this.pool.length })
  }

  private readonly takeBack = (word: WordSelect) => {
    const tile = this.pool.find(each => each.word === word.word && each.select)
    if (tile) tile.select = false
    this.placed.splice(this.placed.indexOf(word), 1)
    // Who exchanges a word of the whole sentence can still go on.
    this.changed({ reload: this.placed.length === 0 })
  }

  private readonly startOver = () => {
    this.placed.length = 0
    for (const tile of this.pool) tile.select = false
    this.changed()
  }

  override build(): ReactNode {
    const { placed, pool } = this
    const isFinished = this.question.isFinished()
    return (
      <div className={styles.page}>
        <div className={styles.answer}>
          {placed.length === 0 ? (
            <p className={styles.hint}>请按顺序选择下边的单词</p>
          ) : (
            <WordTiles words={placed} lookOf={() => 'placed'} onTap={this.takeBack} />
          )}
        </div>
        <div className={styles.panel}>
          <div className={styles.content}>
            {questionHelp(this.question)}
            <WordTiles words={pool} lookOf={({ select }) => (select ? 'gap' : 'free')} onTap={this.place} />
            {/* Keeps its room, and moves when the way on appears: the tap that did so may have an echo. */}
            <EchoGuard key={String(isFinished)}>
              <button
                type="button"
                className={styles.revoke}
                style={{ visibility: placed.length > 0 ? undefined : 'hidden' }}
                onClick={this.startOver}
              >
                <img src="assets/images/write/icon_revoke.png" alt="" />
                撤销重选
              </button>
            </EchoGuard>
          </div>
          {this.nextButton(isFinished)}
        </div>
      </div>
    )
  }
}

function PlacedWords({ question }: { question: WriteModel }) {
  const words = question.libs.at(-1)?.titleType?.answerWordList ?? []
  if (words.length === 0) return <p className={styles.hint}>未作答</p>
  return <WordTiles words={words} lookOf={({ answer }) => (answer ? 'right' : 'wrong')} onTap={null} />
}

export const makeSentence: QuestionType = {
  Item: WriteMakeSentenceItem,
  review: question => <PlacedWords question={question} />,
}
