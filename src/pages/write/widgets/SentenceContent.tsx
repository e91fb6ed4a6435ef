import type { WriteModel } from '../model/WriteModel.ts'
import { LibPicture } from './LibPicture.tsx'
import styles from './LibSection.module.css'
import { MarkedText } from './MarkedText.tsx'
import { withoutBlanks } from './withoutBlanks.ts'

/** Sentences, each with a box for the pupil's text below it. */
export function SentenceContent({ question }: { question: WriteModel }) {
  return (
    <>
      <MarkedText text={question.content} pictures={question.fileList} />
      {question.libs.map((lib, index) => (
        <section key={index} className={styles.lib}>
          <LibPicture lib={lib} />
          <MarkedText text={withoutBlanks(lib.titleType?.text)} pictures={lib.titleType?.textFileUrlList} />
          {lib.blankInfoList.map((blank, place) => (
            <div key={place}>{blank.createSpan()}</div>
          ))}
        </section>
      ))}
    </>
  )
}
