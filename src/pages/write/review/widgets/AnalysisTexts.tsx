import type { ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { WriteModel } from '../../model/WriteModel.ts'
import type { WrittenLibModel } from '../../model/WrittenLibModel.ts'
import type { QuestionType } from '../../QuestionType.ts'
import { MarkedText } from '../../widgets/MarkedText.tsx'
import { withoutBlanks } from '../../widgets/withoutBlanks.ts'
import styles from './AnalysisTexts.module.css'

interface PartProps {
  label: string
  text: string | null | undefined
  className?: string | undefined
}

/** A text under its heading; nothing without a text. */
function Part({ label, text, className = '' }: PartProps) {
  if (!VLString.isNotEmpty(text)) return null
  return (
    <section>
      <h3 className={styles.label}>{label}</h3>
      <MarkedText text={text} className={`${styles.text} ${className}`} />
    </section>
  )
}

interface AnalysisTextsProps {
  question: WriteModel
  /** The one whose analysis is shown, where each has its own. */
  lib: WrittenLibModel
  type: QuestionType
}

const firstText = (...texts: (string | null | undefined)[]) => texts.find(VLString.isNotEmpty)

function RightAnswers({ children }: { children: ReactNode }) {
  return (
    <section>
      <h3 className={styles.label}>正确答案</h3>
      <div className={styles.answers}>{children}</div>
    </section>
  )
}

/** What there is to learn from a question. */
export function AnalysisTexts({ question, lib: { titleType }, type }: AnalysisTextsProps) {
  const own = titleType?.testPoints ?? []
  const testPoints = (own.length > 0 ? own : (question.testPointList ?? [])).filter(point => point !== '')
  const listenMaterial = firstText(titleType?.listenMaterial, question.listenMaterial)
  const { isPassage, rightAnswersOf } = type
  return (
    <div className={styles.texts}>
      {rightAnswersOf && <RightAnswers>{rightAnswersOf(question)}</RightAnswers>}
      {testPoints.length > 0 && (
        <section className={styles.points}>
          <h3 className={styles.label}>考点</h3>
          {testPoints.map(point => (
            <span key={point}>{point}</span>
          ))}
        </section>
      )}
      <Part label="听力材料" text={withoutBlanks(listenMaterial)} />
      <Part
        label="解析"
        text={firstText(isPassage ? question.analysis : null, titleType?.translate)}
        className={styles.large}
      />
      <Part label="概要" text={question.resume} />
      <Part label="译文" text={isPassage ? question.translate : titleType?.passage} />
      <Part label="来源" text={firstText(titleType?.source, question.source)} />
    </div>
  )
}
