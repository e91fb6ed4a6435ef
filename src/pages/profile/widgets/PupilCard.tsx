import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import styles from './PupilCard.module.css'

interface PupilCardProps {
  user: UserData | null
  onTap: () => void
  onCopy: () => void
}

/** Who is logged in, with the account to copy. */
export function PupilCard({ user, onTap, onCopy }: PupilCardProps) {
  return (
    <section className={styles.card}>
      {/* Lies below the account line, which does something else. */}
      <button type="button" aria-label="我的账号" className={styles.ground} onClick={onTap} />
      <span className={styles.photo}>
        <HeadPhoto url={user?.head} />
      </span>
      <div className={styles.texts}>
        <strong>{user?.shownName ?? '游客模式'}</strong>
        <button type="button" className={styles.account} onClick={onCopy}>
          <span>账号：{UserData.accountNumber(user)}</span>
          {user && !user.isVisitorAccount && <img src="assets/images/public/icon_复制.png" alt="复制" />}
        </button>
      </div>
      <img src="assets/images/public/icon_next_gray.png" alt="" className={styles.arrow} />
    </section>
  )
}
