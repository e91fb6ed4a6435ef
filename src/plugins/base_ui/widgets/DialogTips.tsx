import { useState } from 'react'
import styles from './DialogTips.module.css'

/** The tick box "不再提醒". Each tap tells whether the reminder should show again. */
export function DialogTips({ showAgainCallback }: { showAgainCallback?: ((again: boolean) => void) | null }) {
  const [ticked, setTicked] = useState(false)
  const flip = () => {
    setTicked(!ticked)
    showAgainCallback?.(ticked)
  }
  return (
    <button type="button" aria-pressed={ticked} className={styles.tips} onClick={flip}>
      <img
        src={ticked ? 'assets/images/弹框提示_选中.png' : 'assets/images/弹框提示_未选中.png'}
        alt=""
        className={styles.box}
      />
      不再提醒
    </button>
  )
}
