import { type LoadScreen, openScreen } from '@/common/utils/openScreen.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import styles from './MoreButton.module.css'

/** Leads from the first of a list to the whole. */
export function MoreButton({ load }: { load: LoadScreen }) {
  const context = useBuildContext()
  return (
    <button type="button" className={styles.more} onClick={() => void openScreen(context, load)}>
      查看更多
      <InlinePicture src="assets/images/public/icon_right_back_12.png" className={styles.arrow} />
    </button>
  )
}
