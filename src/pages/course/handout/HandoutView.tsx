import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import { CoursePdfPageView } from '../widgets/CoursePdfPageView.tsx'
import type { Handout } from './Handout.ts'
import styles from './HandoutView.module.css'

interface HandoutViewProps {
  handout: Handout
  /** Only the free pages show. */
  isPreview: boolean
  onEnroll: (() => void) | undefined
}

/** The handout of the lesson, or a word on why there is none. */
export function HandoutView({ handout, isPreview, onEnroll }: HandoutViewProps) {
  const state = useNotified(handout, () => handout.state)
  const { freePage = 0, pdfPage = 0 } = handout.lesson ?? {}
  switch (state.kind) {
    case 'ready':
      return (
        <CoursePdfPageView
          key={`${handout.lesson?.id} ${state.path}`}
          filePath={state.path}
          maxVisiblePages={isPreview ? freePage : null}
          totalPages={pdfPage}
          onEnroll={onEnroll}
          onDamaged={() => void handout.discard(state.path)}
        />
      )
    case 'loading': {
      const percent = state.progress === null ? null : Math.round(state.progress * 100)
      return (
        <div className={styles.note} role="status">
          {percent === null ? (
            <span className={styles.spinner}>
              <Spinner />
            </span>
          ) : (
            <span
              className={styles.ring}
              style={{ background: `conic-gradient(#ff735f ${percent}%, #ffe3de 0)` }}
            />
          )}
          {percent === null ? '正在加载 PDF…' : `正在加载 PDF ${percent}%`}
        </div>
      )
    }
    default:
      return (
        <div className={styles.note}>
          <InlinePicture src="assets/images/course/icon_pdf.png" className={styles.icon} />
          {state.kind === 'failed' ? state.message : '暂无配套 PDF 资料'}
          {state.kind === 'failed' && (
            <button type="button" className={styles.retry} onClick={() => void handout.load()}>
              重新加载
            </button>
          )}
        </div>
      )
  }
}
