import { VLImageAnimation } from '@/common/widgets/VLImageAnimation.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import styles from './LikeBar.module.css'

interface LikeBarProps {
  /** The photos of pupils who like it; the server sends only some. */
  likers: readonly string[]
  totalLikes: number
  isLiked: boolean
  /** The pupil has liked it a moment ago. */
  isCelebrating: boolean
  /** Of the thumb, and of its celebration, in design lengths. */
  sizes?: { icon: number; animation: number }
  onTap: () => void
}

/** From here on others stand for those without a photo. */
const fewLikes = 3

/** Who likes a work, and the thumb to do so too. */
export function LikeBar(props: LikeBarProps) {
  const { likers, totalLikes, isLiked, isCelebrating, onTap } = props
  const { icon, animation } = props.sizes ?? { icon: 30, animation: 60 }
  const thumb = (path: string) => <img src={path} alt="" style={{ width: ScaleEdgeInset.vlSetWidth(icon) }} />
  const gray = thumb('assets/images/public/icon_点赞_gray2.png')
  const size = ScaleEdgeInset.vlSetWidth(animation)
  return (
    <div className={styles.bar}>
      {likers.length === 0 ? (
        <span className={styles.invitation}>真诚点赞，手留余香</span>
      ) : (
        <>
          <span className={styles.photos}>
            {likers.map((photo, index) => (
              <span key={index} className={styles.place}>
                <span className={styles.photo}>
                  {ImageUtils.setNetWorkImage(photo, {
                    defaultImage: 'assets/images/ic_default_avatar.png',
                    width: '100%',
                    height: '100%',
                  })}
                </span>
              </span>
            ))}
            {totalLikes > fewLikes && likers.length < totalLikes && (
              <span className={styles.place}>
                <span className={`${styles.photo} ${styles.more}`}>
                  <img src="assets/images/public/icon_more_horizontal_black.png" alt="更多" />
                </span>
              </span>
            )}
          </span>
          <span className={styles.count}>已有{totalLikes}人点赞</span>
        </>
      )}
      <button type="button" aria-label="点赞" aria-pressed={isLiked} className={styles.like} onClick={onTap}>
        {isCelebrating
          ? VLImageAnimation.gif('assets/images/expand/gif_点赞结束.gif', { width: size, height: size }, 50, {
              backgroundWidget: gray,
            })
          : isLiked
            ? thumb('assets/images/public/icon_点赞_orange.png')
            : gray}
      </button>
    </div>
  )
}
