/*
 * Shows a text that was read aloud together with its evaluation. The oral type of the question
 * picks the function that turns the result into a common report: word scores to colour the text
 * and bars for the details below. The drawing code therefore needs to know little about the kind
 * of reading. Without a result there are neither word scores nor bars.
 */
import type { ReactNode } from 'react'
import { OralEvaluatedItemRichTextV2 } from '@/common/evaluate/OralEvaluatedItemRichTextV2.ts'
import { EvaluateTypeIdEnum } from '@/pages/enum/ProcessEnum.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { OralEvaluatedItemWordScoreV2 } from '@/plugins/evaluate/OralEvaluatedItemWordScoreV2.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import { textLook } from './CommonText.tsx'
import styles from './EvaluateContent.module.css'
import { PhoneticScoreDetails } from './PhoneticScoreDetails.tsx'
import { ScoreItem } from './ScoreItem.ts'

interface EvaluateContentProps {
  question: QuestionItemModel
  /** Whether the text of a word stands over its scores. Longer texts always do. */
  showAnswerText: boolean
}

interface Report {
  words: OralEvaluatedItemWordScoreV2[]
  items: ScoreItem[]
}

/**
 * Scores are divided by 100 because a bar takes 0 to 1: 85 becomes 0.85. The defaults catch
 * undefined, the ?? catches null, and both give an empty bar instead of leaving one out.
 */
const barsOf = (accuracy: number | null = 0, integrity: number | null = 0, fluency: number | null = 0) =>
  Object.entries({ 准确度: accuracy, 完整度: integrity, 流利度: fluency }).map(
    ([label, score]) => new ScoreItem(label, (score ?? 0) / 100),
  )

/**
 * A word gets one bar for each scored phoneme, not the three general ones. ScoreItem.items answers
 * null when there is none, which becomes an empty list here.
 */
function reportOfWord(result: OralEvaluatedItemV2): Report {
  const { details = null } = result.resultOfWord ?? {}
  return {
    words: (details ?? []).flatMap(({ wordScore }) => wordScore ?? []),
    items: ScoreItem.items(details) ?? [],
  }
}

function reportOfSentence(result: OralEvaluatedItemV2): Report {
  const { wordScoreList, accuracy, integrity, fluency } = result.resultOfSentence ?? {}
  // Fluency is an object here, of which the overall score is taken; a paragraph has it as a plain
  // score.
  return { words: wordScoreList ?? [], items: barsOf(accuracy, integrity, fluency?.overall) }
}

function reportOfParagraph(result: OralEvaluatedItemV2): Report {
  const { wordScoreList, accuracy, integrity, fluency } = result.resultOfParagraph ?? {}
  return { words: wordScoreList ?? [], items: barsOf(accuracy, integrity, fluency) }
}

const reports = new Map([
  [EvaluateTypeIdEnum.word, reportOfWord],
  [EvaluateTypeIdEnum.sentence, reportOfSentence],
])

/** What was read aloud, in the colours of its scores, with the scores below. */
export function EvaluateContent({ question, showAnswerText }: EvaluateContentProps): ReactNode {
  const { evaluatedResult, oralText } = question
  const type = EvaluateTypeIdEnum.fromValue(question.oralTypeId)
  // A type that is unknown or has no entry in the map is read as a paragraph.
  const report = evaluatedResult && ((type && reports.get(type)) ?? reportOfParagraph)(evaluatedResult)
  const isTextShown = showAnswerText || type !== EvaluateTypeIdEnum.word
  return (
    <div className={styles.content}>
      {isTextShown && oralText && (
        <div className={textLook(oralText)}>
          {new OralEvaluatedItemRichTextV2(oralText, report?.words ?? [], {}).richText}
        </div>
      )}
      {report && (
        <PhoneticScoreDetails
          rowHeight={66}
          totalScore={evaluatedResult?.resultOverall ?? 0}
          items={report.items}
        />
      )}
    </div>
  )
}
