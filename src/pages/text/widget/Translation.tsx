import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './Translation.module.css'

/** What stands below a text for whoever asks for it. The text may have markup. */
export const Translation = ({ text }: { text: string | null }) => (
  <p className={styles.text}>{TextSpanUtils.getSpan(text ?? '')}</p>
)
