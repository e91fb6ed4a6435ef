import { RichTextLimitedLines } from '@/common/widgets/RichTextLimitedLines.tsx'
import type { WordBookModelV2 } from '@/pages/word/model/WordBookModelV2.ts'
import type { WordUnitModel } from '@/pages/word/model/WordUnitModel.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './WordTrainingCard.module.css'

interface WordTrainingCardProps {
  book: WordBookModelV2 | null
  unit: WordUnitModel | null
  onSelectBook: () => void
  onChangeUnit: () => void
  onWords: () => void
  onTrain: () => void
  onCheck: () => void
}

/** The unit whose words the pupil practises, with the ways of doing so. */
export function WordTrainingCard(props: WordTrainingCardProps) {
  const { book, unit } = props
  if (!book || !unit) {
    return (
      <section className={`${styles.card} ${styles.empty}`}>
        <img src="assets/images/暂无作业.png" alt="" />
        <p>选择一个单词本，开始学习单词</p>
        <button type="button" onClick={props.onSelectBook}>
          + 前往选择单词本
        </button>
      </section>
    )
  }
  return (
    <section className={styles.card}>
      <div className={styles.unit}>
        <div className={styles.cover}>
          {ImageUtils.setNetWorkImage(book.coverPicture, { width: '100%', height: '100%' })}
        </div>
        <div className={styles.texts}>
          <div className={styles.head}>
            <h2>
              <RichTextLimitedLines text={TextSpanUtils.getSpan(book.showName ?? '')} maxLines={1} />
            </h2>
            <button type="button" onClick={props.onChangeUnit}>
              更换
            </button>
          </div>
          <p>{TextSpanUtils.getSpan(unit.name ?? unit.shortName ?? '')}</p>
          <button type="button" className={styles.words} onClick={props.onWords}>
            {unit.wordCount}词 查看词表
            <img src="assets/images/public/icon_right_orange_30.png" alt="" />
          </button>
        </div>
      </div>
      <div className={styles.ways}>
        <button type="button" onClick={props.onTrain}>
          <img src="assets/images/备考_单词训练.png" alt="" />
          单词训练
        </button>
        <button type="button" onClick={props.onCheck}>
          <img src="assets/images/备考_单词自检.png" alt="" />
          单词自检
        </button>
      </div>
    </section>
  )
}
