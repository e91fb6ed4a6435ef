import type { WriteModel } from '../model/WriteModel.ts'
import { MarkedText } from './MarkedText.tsx'

/** The text of a question with the blanks of all its libs. */
export function Passage({ question, className }: { question: WriteModel; className?: string | undefined }) {
  const { content, blankInfoListOfAllLib, fileList } = question
  return (
    <MarkedText text={content} blanks={blankInfoListOfAllLib} pictures={fileList} className={className} />
  )
}
