import { openScreen } from '@/common/utils/openScreen.ts'
import { TimeUtils } from '@/common/utils/TimeUtils.ts'
import type { ViewState } from '@/common/widgets/ViewState.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useToday } from '@/toolkit/useToday.ts'
import { noticePicture } from './message/noticePicture.ts'
import styles from './RecentMessage.module.css'
import type { RecentMsgNotice } from './RecentMsgNotice.ts'

interface RecentMessageProps {
  notice: RecentMsgNotice | null
  viewState: ViewState
  onReload: () => void
}

/** The latest message, which leads to all of them. */
export function RecentMessage({ notice, viewState, onReload }: RecentMessageProps) {
  useToday()
  const context = useBuildContext()
  if (!notice) return viewState === 'error' && <NoMessage onReload={onReload} />
  const open = () =>
    void openScreen(context, async () => {
      const { InformationNoticePage } = await import('./message/InformationNoticePage.tsx')
      return new InformationNoticePage()
    })
  return (
    <button type="button" className={styles.card} onClick={open}>
      <span className={styles.head}>
        <strong>最近消息</strong>
        {Boolean(notice.newMessageCount) && (
          <span className={styles.count}>
            {notice.newMessageCount}条新消息
            <InlinePicture src="assets/images/icon_right_orange_18.png" className={styles.arrow} />
          </span>
        )}
      </span>
      <span className={styles.message}>
        <InlinePicture src={noticePicture(notice.noticeCategory)} className={styles.kind} />
        <span className={styles.text}>{notice.lastMessageContent}</span>
        <time>{TimeUtils.formatEndDate(notice.lastMessageTime ?? '', { returnYear: false })}</time>
      </span>
    </button>
  )
}

function NoMessage({ onReload }: Pick<RecentMessageProps, 'onReload'>) {
  return (
    <div className={`${styles.card} ${styles.missing}`}>
      <div>
        <strong>最近消息</strong>
        <p className={styles.text}>数据加载异常，请点击重新加载</p>
      </div>
      <button type="button" className={styles.reload} onClick={onReload}>
        <img src="assets/images/error/ic_refresh_little.png" alt="" />
        重新加载
      </button>
    </div>
  )
}
