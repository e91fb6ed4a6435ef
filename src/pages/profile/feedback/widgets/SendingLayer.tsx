import { Spinner } from '@/toolkit/Spinner.tsx'
import styles from './SendingLayer.module.css'

interface SendingLayerProps {
  text: string
  /** How much of the present file has gone, from 0 to 1, where that is known. */
  share: number | null
  onCancel: () => void
}

/** Covers the content while a feedback is sent, which the pupil can stop at any moment. */
export const SendingLayer = ({ text, share, onCancel }: SendingLayerProps) => (
  <div className={styles.layer}>
    <div className={styles.box} role="status">
      <div className={styles.sign}>
        <Spinner />
      </div>
      <span>{text}</span>
      <div className={styles.track} hidden={share === null}>
        <div style={{ transform: `scaleX(${share ?? 0})` }} />
      </div>
      <button type="button" onClick={onCancel}>
        取消发送
      </button>
    </div>
  </div>
)
