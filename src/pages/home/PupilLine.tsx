import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import styles from './PupilLine.module.css'
import { StudyCardStatus } from './StudyCardStatus.tsx'

/** Who is logged in, and how their study card stands. */
export function PupilLine({ onTapPupil }: { onTapPupil: () => void }) {
  const pupil = UserData.loggedUserData
  const size = ScaleEdgeInset.vlSetWidth(34)
  return (
    <header className={styles.line}>
      <button type="button" className={styles.pupil} onClick={onTapPupil}>
        <span className={styles.head}>
          {ImageUtils.setNetWorkImage(pupil?.head, {
            defaultImage: 'assets/images/ic_default_avatar.png',
            width: size,
            height: size,
          })}
        </span>
        <span className={styles.name}>{pupil ? pupil.shownName : '游客模式'}</span>
      </button>
      {pupil && <StudyCardStatus pupil={pupil} />}
    </header>
  )
}
