/*
 * Draws options one after the other, each with a button to choose it and, for an audio option, a
 * second one for its sound. Choices and plays are told to the owner; selected, answer and
 * isPlaying are read from the options at the next drawing. A picture lies inside the choosing
 * button, so a tap on it chooses.
 */
import { ProcessSelectFileTypeEnum } from '@/pages/enum/ProcessEnum.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import type { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import styles from './OptionItems.module.css'

type Option = ProcessMaterialItemOptionItemModel

interface OptionItemsProps {
  question: QuestionItemModel
  /** The one whose options these are, where the question has several choices. */
  choice?: string | null
  onChoose: (option: Option) => void
  /** Gets 2, the kind of a sound that belongs to an option. */
  onPlay: (kind: number, url: string, option: Option) => void
}

/**
 * An option that is right but was not chosen stays plain, so this look does not give the solution
 * away.
 */
function lookOf({ selected, answer }: Option): string {
  if (!selected) return ''
  return (answer ? styles.right : styles.wrong) ?? ''
}

/** The options of a question, of which the chosen one shows whether it was right. */
export function OptionItems({ question, choice, onChoose, onPlay }: OptionItemsProps) {
  // Options of choices "1", "1" and "2" with choice "2" leave one to draw. If nothing matches, as
  // with choice "3", the next line falls back to all three, so a choice that does not fit shows
  // too many options rather than none.
  const own = question.optionItems.filter(option => option.choice === choice)
  // The index counts the options drawn, not those of the question, so the spoken name 选项1 begins
  // anew for each choice.
  return (own.length > 0 ? own : question.optionItems).map((option, index) => (
    <div key={index} className={`${styles.option} ${lookOf(option)}`}>
      <button
        type="button"
        className={styles.choice}
        aria-pressed={option.selected === true}
        aria-label={VLString.isNotEmpty(option.text) ? undefined : `选项${index + 1}`}
        onClick={() => onChoose(option)}
      >
        {VLString.isNotEmpty(option.text) && <span>{TextSpanUtils.getSpan(option.text)}</span>}
        {option.fileType === ProcessSelectFileTypeEnum.image.value &&
          ImageUtils.setNetWorkImage(option.fileUrl, {
            height: ScaleEdgeInset.vlSetWidth(100),
            width: '100%',
            fit: 'contain',
          })}
      </button>
      {option.fileType === ProcessSelectFileTypeEnum.audio.value && (
        <button
          type="button"
          className={styles.sound}
          aria-label={option.isPlaying ? '暂停' : '播放'}
          onClick={() => onPlay(2, option.fileUrl ?? '', option)}
        >
          <img
            src={
              option.isPlaying
                ? 'assets/images/phonetic/icon_play.gif'
                : 'assets/images/phonetic/icon_play.png'
            }
            alt=""
          />
        </button>
      )}
    </div>
  ))
}
