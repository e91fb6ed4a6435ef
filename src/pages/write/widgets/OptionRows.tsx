import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import type { OptionsTypeModel } from '../model/OptionsTypeModel.ts'
import styles from './OptionRows.module.css'

interface OptionRowsProps {
  options: readonly OptionsTypeModel[]
  /** Marks for one choice, or for several. */
  isSingle?: boolean
  /** Null for options that are only to be looked at. */
  onTap: ((option: OptionsTypeModel) => void) | null
}

function Mark({ isSingle, isChosen }: { isSingle: boolean; isChosen: boolean }) {
  if (isSingle) {
    return isChosen ? (
      <InlinePicture src="assets/images/write/icon_single_choice_selected.png" className={styles.mark} />
    ) : (
      <InlinePicture src="assets/images/write/icon_single_choice_select.png" className={styles.mark} />
    )
  }
  return isChosen ? (
    <InlinePicture src="assets/images/write/icon_multiple_choice_selected.png" className={styles.mark} />
  ) : (
    <InlinePicture src="assets/images/write/icon_multiple_choice_select.png" className={styles.mark} />
  )
}

const lookOf = ({ isChoice, isSelect }: OptionsTypeModel) =>
  isChoice ? styles.chosen : isSelect ? styles.used : ''

/** Options with their texts and pictures, one below the other. */
export function OptionRows({ options, isSingle = true, onTap }: OptionRowsProps) {
  return (
    <div className={styles.rows}>
      {options.map((option, index) => (
        <button
          key={index}
          type="button"
          aria-pressed={option.isChoice}
          aria-disabled={onTap === null}
          className={`${styles.row} ${lookOf(option)}`}
          onClick={() => onTap?.(option)}
        >
          <Mark isSingle={isSingle} isChosen={option.isChoice} />
          <span className={VLString.isNotEmpty(option.fileUrl) ? '' : styles.text}>
            {TextSpanUtils.getSpan(option.text ?? '')}
          </span>
          {VLString.isNotEmpty(option.fileUrl) && (
            <span className={styles.picture}>
              {ImageUtils.setNetWorkImage(option.fileUrl, { width: '100%', height: '100%', fit: 'contain' })}
            </span>
          )}
        </button>
      ))}
    </div>
  )
}
