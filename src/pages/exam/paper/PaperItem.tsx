import { useEffect, useReducer, useRef } from 'react'
import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { RichTextLimitedLines } from '@/common/widgets/RichTextLimitedLines.tsx'
import { scoreColor } from '@/plugins/base_kit/base/extension/scoreColor.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { argbToCss } from '@/toolkit/color.ts'
import { useLongPress } from '@/toolkit/useLongPress.ts'
import type { PaperModel } from './model/PaperModel.ts'
import styles from './PaperItem.module.css'

interface PaperItemProps {
  paper: PaperModel
  /** The pupil's study card does not include it. */
  isLocked: boolean
  /** Finds out whether the host has the pack of the paper. */
  findPack: (paper: PaperModel) => Promise<void>
  onTap: (paper: PaperModel) => void
  /** Gives false when there is nothing to do. */
  onLongPress: (paper: PaperModel) => Promise<boolean>
}

/** A paper, or a folder with the papers in it while it is open. */
export function PaperItem(props: PaperItemProps) {
  const { paper } = props
  return (
    <div className={styles.item}>
      <Row {...props} />
      {paper.expanded && (
        <div className={styles.units}>
          {paper.unitGroupList?.map((unit, index) => (
            <Row key={index} {...props} paper={unit} />
          ))}
        </div>
      )}
    </div>
  )
}

function signOf({ expanded, hasPack, resourceExists }: PaperModel, isLocked: boolean) {
  if (expanded) return { src: 'assets/images/public/icon_paper_open.png', title: '' }
  if (isLocked) return { src: 'assets/images/public/icon_lock.png', title: '已锁定' }
  if (hasPack && resourceExists === null) return null
  if (hasPack && !resourceExists) return { src: 'assets/images/public/icon_download.png', title: '未下载' }
  return { src: 'assets/images/public/arrow_right_gray.png', title: '' }
}

/** As a background, a drawing costs a long list half of what it does as an element of its own. */
const drawing = (src: string) => ({ backgroundImage: `url("${src}")` })

/** What a tap on a row leads to. */
function Sign({ paper, isLocked, findPack }: Pick<PaperItemProps, 'paper' | 'isLocked' | 'findPack'>) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  // A module may have a thousand papers: the host is asked only for those that the pupil gets to see.
  useEffect(() => {
    if (paper.hasPack && paper.resourceExists === null) void findPack(paper).then(redraw)
  }, [paper, findPack])
  const shown = useRef<ReturnType<typeof signOf>>(null)
  // While the host is asked once more, the sign stays.
  shown.current = signOf(paper, isLocked) ?? shown.current
  const { current: sign } = shown
  return <span title={sign?.title} className={styles.sign} style={sign ? drawing(sign.src) : {}} />
}

function Row({ paper, isLocked, findPack, onTap, onLongPress }: PaperItemProps) {
  const { shortName, scoreRate, score, isFolder } = paper
  const press = useLongPress(() => onLongPress(paper))
  return (
    <button
      type="button"
      className={styles.row}
      aria-expanded={isFolder ? paper.expanded : undefined}
      {...press}
      onClick={() => onTap(paper)}
    >
      <span className={styles.texts}>
        <span className={styles.name}>
          <RichTextLimitedLines text={TextSpanUtils.getSpan(shortName ?? '')} maxLines={1} />
        </span>
        <span className={styles.result}>
          <CustomRatingBar score={scoreRate} newStyle />
          {scoreRate !== null && !isFolder && (
            <span className={styles.score} style={{ color: argbToCss(scoreColor(scoreRate)) }}>
              {score ?? 0}
              <span
                className={styles.arrow}
                style={drawing('assets/images/public/icon_paper_score_right.png')}
              />
            </span>
          )}
        </span>
      </span>
      <Sign {...{ paper, isLocked, findPack }} />
    </button>
  )
}
