import type { ReactNode } from 'react'
import type { WriteModel } from '../model/WriteModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { LibPicture } from './LibPicture.tsx'
import styles from './LibSection.module.css'
import { MarkedText } from './MarkedText.tsx'

interface LibSectionsProps {
  question: WriteModel
  /** What there is to choose from. The picture of a lib stands above it, else above the text. */
  optionsOf?: (lib: WrittenLibModel) => ReactNode
}

/** A question with its libs, one below the other, each with its text and the blanks in it. */
export function LibSections({ question, optionsOf }: LibSectionsProps) {
  return (
    <>
      <MarkedText text={question.content} pictures={question.fileList} />
      {question.libs.map((lib, index) => {
        const { titleType, blankInfoList } = lib
        if (!titleType) return null
        const picture = <LibPicture lib={lib} />
        return (
          <section key={index} className={styles.lib}>
            {!optionsOf && picture}
            <MarkedText text={titleType.text} blanks={blankInfoList} pictures={titleType.textFileUrlList} />
            {optionsOf && picture}
            {optionsOf?.(lib)}
          </section>
        )
      })}
    </>
  )
}
