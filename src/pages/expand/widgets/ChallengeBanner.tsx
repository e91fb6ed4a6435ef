import type { BehaviorSubject } from 'rxjs'
import { dubChallengeBanner } from '@/pages/home/dubChallengeBanner.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './ChallengeBanner.module.css'

/** The picture of the dubbing challenge, across the top of the tab. */
export function ChallengeBanner({ onTap }: { onTap: () => void }) {
  return (
    <button type="button" aria-label="配音挑战赛" className={styles.banner} onClick={onTap}>
      {ImageUtils.fill(
        dubChallengeBanner.current?.photoUrl,
        'assets/images/expand/拓展_配音挑战赛背景图.png',
      )}
    </button>
  )
}

/** Up to here a tap on the bar is one on the banner below it. */
const nearlyClear = 0.2

/** Fades in over the banner while that moves away. */
export function TitleBar({ opacity: stream }: { opacity: BehaviorSubject<number> }) {
  const opacity = useLatest(stream)
  return (
    <header
      className={styles.bar}
      style={{ opacity, pointerEvents: opacity <= nearlyClear ? 'none' : 'auto' }}
    >
      <h1>拓展</h1>
    </header>
  )
}
