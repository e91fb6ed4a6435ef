import type { WrittenLibModel } from '../../model/WrittenLibModel.ts'
import { LibChip } from '../../widgets/PaperAnswerSheet.tsx'
import styles from './ResultChip.module.css'

const looks: Record<string, string | undefined> = {
  回答正确: styles.right,
  回答错误: styles.wrong,
  回答不准确: styles.partly,
}

interface ResultChipProps {
  lib: WrittenLibModel
  isSelected?: boolean
  onTap: () => void
}

/** The number of a lib in the colour of its result. */
export function ResultChip({ lib, isSelected = false, onTap }: ResultChipProps) {
  const look = looks[lib.answerResult?.text ?? ''] ?? styles.open
  return <LibChip lib={lib} look={isSelected ? styles.selected : look} onTap={onTap} />
}
