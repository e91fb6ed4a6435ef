import type { ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { LibPicture } from './LibPicture.tsx'
import styles from './LibSection.module.css'
import { MarkedText } from './MarkedText.tsx'

interface LibSectionsProps {
  question: WriteModel
  /** Stands before the text of a lib, or behind it. */
  picture?: 'before' | 'behind'
  /** What follows a lib, such as its options. */
  behind?: (lib: WrittenLibModel) => ReactNode
}

/** A question with its libs, one below the other, each with its text and the blanks in it. */
export function LibSections({ question, picture, behind }: LibSectionsProps) {
  return (
    <>
      <MarkedText text={question.content} pictures={question.fileList} />
      {question.libs.map((lib, index) => {
        const { titleType, blankInfoList } = lib
        if (!titleType) return null
        const { text, textFileUrl, textFileUrlList } = titleType
        const view = VLString.isNotEmpty(textFileUrl) && <LibPicture url={textFileUrl} />
        return (
          <section key={index} className={styles.lib}>
            {picture === 'before' && view}
            <MarkedText text={text} blanks={blankInfoList} pictures={textFileUrlList} />
            {picture === 'behind' && view}
            {behind?.(lib)}
          </section>
        )
      })}
    </>
  )
}
