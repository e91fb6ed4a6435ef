import { HeadPhoto } from '@/common/widgets/HeadPhoto.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { useLongPress } from '@/toolkit/useLongPress.ts'
import styles from './AccountRow.module.css'

interface AccountRowProps {
  user: UserData
  isCurrent: boolean
  onTap: () => void
  onLongPress: () => void
}

/** An account of this phone. */
export function AccountRow({ user, isCurrent, onTap, onLongPress }: AccountRowProps) {
  const { realName, loginAccount, schoolName, gradeName, className } = user
  const longPress = useLongPress(onLongPress)
  return (
    <button
      type="button"
      aria-current={isCurrent || undefined}
      className={styles.row}
      {...longPress}
      onClick={onTap}
    >
      <HeadPhoto url={user.head} />
      <span className={styles.texts}>
        <strong>{VLString.isNotEmpty(realName) ? realName : loginAccount}</strong>
        <span>{`${schoolName ?? ''} ${gradeName ?? ''}${className ?? ''}`}</span>
      </span>
      {isCurrent && (
        <img src="assets/images/profile/账号切换_选中.png" alt="当前账号" className={styles.mark} />
      )}
    </button>
  )
}
