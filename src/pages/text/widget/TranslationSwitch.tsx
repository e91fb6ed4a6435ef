import { CustomSwitch } from '@/common/widgets/CustomSwitch.tsx'
import styles from './TranslationSwitch.module.css'

interface TranslationSwitchProps {
  value: boolean
  onChanged: () => void
}

/** Shows and hides the translation of a text. It stands beside the title. */
export const TranslationSwitch = ({ value, onChanged }: TranslationSwitchProps) => (
  <div className={styles.switch}>
    <span>译文</span>
    <CustomSwitch label="译文" value={value} onChanged={onChanged} />
  </div>
)
