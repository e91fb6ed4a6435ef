import { memo, useEffect, useRef, useState } from 'react'
import { ZoomableView } from '@/common/widgets/picture/ZoomableView.tsx'
import { PdfFile } from '@/platform/PdfFile.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { CentredSpinner } from '@/toolkit/CentredSpinner.tsx'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useNotified } from '@/toolkit/useNotified.ts'
import { PagePictures } from '../handout/PagePictures.ts'
import styles from './CoursePdfPageView.module.css'

interface CoursePdfPageViewProps {
  /** Another path needs a view of its own. */
  filePath: string
  /** Of a preview, where 0 stands for all. Null for a pupil who has enrolled. */
  maxVisiblePages: number | null
  /** What the catalogue says, for the pages that are left. */
  totalPages: number
  onEnroll: (() => void) | undefined
  /** The file cannot be opened. */
  onDamaged: () => void
}

/** Milliseconds after the last move at which the pages rest. */
const rest = 220

/** A PDF file, one page a screen, from top to bottom. */
export function CoursePdfPageView(props: CoursePdfPageViewProps) {
  const { filePath, maxVisiblePages, totalPages, onEnroll } = props
  const [opened, setOpened] = useState<{ pictures: PagePictures; count: number } | null>(null)
  const damaged = useRef(props.onDamaged)
  damaged.current = props.onDamaged
  useEffect(() => {
    const over = new AbortController()
    let pictures: PagePictures | null = null
    const open = async () => {
      const file = await PdfFile.open(filePath, over.signal)
      const count = Math.min(maxVisiblePages || file.pageCount, file.pageCount)
      if (count === 0) throw new Error('No pages')
      pictures = new PagePictures(file, count)
      if (over.signal.aborted) pictures.dispose()
      else setOpened({ pictures, count })
    }
    open().catch(error => {
      if (over.signal.aborted) return
      VLLog.w('CoursePdfPageView', String(error))
      damaged.current()
    })
    return () => {
      over.abort()
      pictures?.dispose()
    }
  }, [filePath, maxVisiblePages])
  if (!opened) return <CentredSpinner />
  const { pictures, count } = opened
  return (
    <Pages
      pictures={pictures}
      count={count}
      remaining={maxVisiblePages === null ? 0 : Math.max(0, totalPages - count)}
      onEnroll={onEnroll}
    />
  )
}

interface PagesProps {
  pictures: PagePictures
  count: number
  remaining: number
  onEnroll: (() => void) | undefined
}

function Pages({ pictures, count, remaining, onEnroll }: PagesProps) {
  const box = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(1)
  /** Stays where it is when a payment brings the other pages. */
  const place = useRef(1)
  useEffect(() => {
    const element = box.current
    if (!element) return
    let height = element.clientHeight
    pictures.showPage(place.current)
    let resting: ReturnType<typeof setTimeout> | undefined
    const follow = () => {
      // It is the phone that turns, and not the pupil who scrolls.
      if (element.clientHeight !== height || height === 0) return
      place.current = Math.round(element.scrollTop / height) + 1
      if (resting === undefined) pictures.pause()
      clearTimeout(resting)
      resting = setTimeout(() => {
        resting = undefined
        pictures.showPage(place.current)
      }, rest)
      setCurrent(place.current)
    }
    const sizes = new ResizeObserver(() => {
      if (element.clientHeight === height) return
      height = element.clientHeight
      element.scrollTop = (place.current - 1) * height
    })
    sizes.observe(element)
    element.addEventListener('scroll', follow, { passive: true })
    return () => {
      clearTimeout(resting)
      sizes.disconnect()
      element.removeEventListener('scroll', follow)
    }
  }, [pictures])
  const near = [current - 1, current, current + 1].filter(page => page >= 1 && page <= count)
  return (
    <div ref={box} className={styles.box}>
      <Places count={count} />
      {near.map(page => (
        <div key={page} className={styles.page} style={{ top: `${(page - 1) * 100}%` }}>
          <Page page={page} pictures={pictures} />
          {page === count && remaining > 0 && <PreviewEndPrompt remaining={remaining} onEnroll={onEnroll} />}
        </div>
      ))}
    </div>
  )
}

/** Where the pages come to rest. Drawn once, however many there are. */
const Places = memo(function Places({ count }: { count: number }) {
  return Array.from({ length: count }, (_, index) => <div key={index} className={styles.place} />)
})

const Page = memo(function Page({ page, pictures }: { page: number; pictures: PagePictures }) {
  const picture = useNotified(pictures, () => pictures.of(page))
  if (picture === undefined) {
    return (
      <div className={styles.picture}>
        <CentredSpinner />
      </div>
    )
  }
  if (picture === null) {
    return (
      <button
        type="button"
        className={`${styles.picture} ${styles.retry}`}
        onClick={() => pictures.retry(page)}
      >
        本页加载失败，点击重试
      </button>
    )
  }
  return (
    <div className={styles.picture}>
      <ZoomableView>
        <img src={picture} alt={`第 ${page} 页`} />
      </ZoomableView>
    </div>
  )
})

const PreviewEndPrompt = ({ remaining, onEnroll }: Pick<PagesProps, 'remaining' | 'onEnroll'>) => (
  <div className={styles.prompt}>
    <p>剩余{remaining}页未读</p>
    <button type="button" disabled={!onEnroll} onClick={onEnroll}>
      <InlinePicture src="assets/images/course/icon_lock_orange.png" className={styles.lock} />
      报名课程阅读全文
    </button>
  </div>
)
