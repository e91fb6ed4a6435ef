import { BlankFillResult } from '@/plugins/base_ui/widgets/textspan/BlankFillResult.ts'
import type { WrittenLibModel } from '../../model/WrittenLibModel.ts'
import styles from './LibsResult.module.css'
import { resultLooks, unanswered } from './results.ts'

const kinds = [
  { label: '回答正确', look: resultLooks.回答正确, color: '#00cd8e' },
  { label: '回答错误', look: resultLooks.回答错误, color: '#ff7c64' },
  { label: '未选择', look: unanswered, color: '#828f97' },
]

const kindOf = ({ answerResult }: WrittenLibModel) => {
  if (answerResult === null || BlankFillResult.notFilled.equals(answerResult)) return '未选择'
  return BlankFillResult.correct.equals(answerResult) ? '回答正确' : '回答错误'
}

/** How many libs of a question are right, wrong and open. */
export function LibsResult({ libs }: { libs: readonly WrittenLibModel[] }) {
  return (
    <div className={styles.kinds}>
      {kinds.map(({ label, look, color }) => {
        const count = libs.filter(lib => kindOf(lib) === label).length
        if (count === 0) return null
        return (
          <p key={label} style={{ background: look?.ground }}>
            <img src={look?.icon} alt="" />
            {label} <b style={{ color }}>{count}</b>
          </p>
        )
      })}
    </div>
  )
}
