import type { ReactNode } from 'react'
import { AudioPlay } from '@/common/widgets/question/AudioPlay.tsx'
import { CommonText } from '@/common/widgets/question/CommonText.tsx'
import { ConjunctionItems } from '@/common/widgets/question/ConjunctionItems.tsx'
import { EvaluateContent } from '@/common/widgets/question/EvaluateContent.tsx'
import { OptionItems } from '@/common/widgets/question/OptionItems.tsx'
import { VideoPlay } from '@/common/widgets/question/VideoPlay.tsx'
import {
  EvaluateTypeIdEnum,
  ProcessMaterialShowTypeEnum,
  ProcessMaterialTextTypeEnum,
  ProcessMaterialTypeEnum,
  ProcessTypeIdEnum,
} from '@/pages/enum/ProcessEnum.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { ProcessMaterialItemModel } from '@/publicModel/ProcessMaterialItemModel.ts'
import type { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import type { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import styles from './ProcessMaterialItem.module.css'

type Material = ProcessMaterialItemModel
type Option = ProcessMaterialItemOptionItemModel

interface ProcessMaterialItemProps {
  material: Material
  question: QuestionItemModel
  /** The pupil is being recorded. */
  isStill: boolean
  /** Without an option it is the sound of the material itself. */
  onPlay: (material: Material, url: string, option: Option | null) => void
  onChoose: (option: Option) => void
  onClear: () => void
}

/** The value of the material that shows a recorded answer with its scores. */
const ofAnswer = 1

/** The scores of a word stand once: where the question has no place for them, below its texts. */
function _shouldShowWordEvaluateFallback({ textType }: Material, question: QuestionItemModel): boolean {
  return (
    question.processTypeId === ProcessTypeIdEnum.record.value &&
    question.oralTypeId === EvaluateTypeIdEnum.word.value &&
    question.evaluatedResult !== null &&
    textType === ProcessMaterialTextTypeEnum.normal.value &&
    !question.answerProcessList.some(({ answerMaterialType }) => answerMaterialType === ofAnswer)
  )
}

function TextMaterial({ material, question }: Pick<ProcessMaterialItemProps, 'material' | 'question'>) {
  const { showText, answerMaterialType } = material
  if (answerMaterialType === ofAnswer) return <EvaluateContent question={question} showAnswerText />
  const textType =
    ProcessMaterialTextTypeEnum.fromValue(material.textType) ?? ProcessMaterialTextTypeEnum.normal
  return (
    <>
      {textType !== ProcessMaterialTextTypeEnum.parse && (
        <CommonText text={showText ?? ''} textType={textType} />
      )}
      {_shouldShowWordEvaluateFallback(material, question) && (
        <EvaluateContent question={question} showAnswerText={false} />
      )}
    </>
  )
}

const unknown = (what: string) => <p className={styles.unknown}>未知{what}类型</p>

const texts = new Map<unknown, (props: ProcessMaterialItemProps) => ReactNode>([
  [ProcessMaterialShowTypeEnum.text.value, TextMaterial],
  [
    ProcessMaterialShowTypeEnum.multipleSelectText.value,
    ({ material, question, onChoose, onPlay }) => (
      <OptionItems
        question={question}
        choice={material.showText}
        onChoose={onChoose}
        onPlay={(_, url, option) => onPlay(material, url, option)}
      />
    ),
  ],
  [
    ProcessMaterialShowTypeEnum.conjunction.value,
    ({ question, onChoose, onClear }) => (
      <ConjunctionItems question={question} onChoose={onChoose} onClear={onClear} />
    ),
  ],
])

const materials = new Map<unknown, (props: ProcessMaterialItemProps) => ReactNode>([
  [
    ProcessMaterialTypeEnum.audio.value,
    ({ material, onPlay }) => (
      <AudioPlay
        url={material.mediaUrl ?? ''}
        isPlaying={material.isPlayingAudio === true}
        onTap={(_, url) => onPlay(material, url, null)}
      />
    ),
  ],
  [
    ProcessMaterialTypeEnum.video.value,
    ({ material, isStill }) => <VideoPlay url={material.mediaUrl ?? ''} isStill={isStill} />,
  ],
  [
    ProcessMaterialTypeEnum.image.value,
    ({ material }) => (
      <div className={styles.picture}>
        {ImageUtils.setNetWorkImage(material.showText, { height: 180, fit: 'contain' })}
      </div>
    ),
  ],
  [
    ProcessMaterialTypeEnum.text.value,
    props => texts.get(props.material.showType)?.(props) ?? unknown('showType'),
  ],
])

/** One thing that a question of the phonetic practice shows. */
export function ProcessMaterialItem(props: ProcessMaterialItemProps): ReactNode {
  return materials.get(props.material.processMaterialType)?.(props) ?? unknown('素材')
}
