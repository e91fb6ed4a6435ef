/*
 * Builds two screens from question widgets: one with answers to tap and sounds to play, one with
 * texts, a video and evaluated readings. The question models are made here from small objects and
 * from stored evaluation results. The answer models belong to the module and are changed in place,
 * so the component has to ask for a render after each change.
 */
import { type ReactNode, useState } from 'react'
import { AudioPlay } from '@/common/widgets/question/AudioPlay.tsx'
import { CommonText } from '@/common/widgets/question/CommonText.tsx'
import { ConjunctionItems } from '@/common/widgets/question/ConjunctionItems.tsx'
import { EvaluateContent } from '@/common/widgets/question/EvaluateContent.tsx'
import { OptionItems } from '@/common/widgets/question/OptionItems.tsx'
import { VideoPlay } from '@/common/widgets/question/VideoPlay.tsx'
import { ProcessMaterialTextTypeEnum } from '@/pages/enum/ProcessEnum.ts'
import paragraph from '@/plugins/evaluate/fixtures/singsoundParagraph.json'
import sentence from '@/plugins/evaluate/fixtures/singsoundSentence.json'
import word from '@/plugins/evaluate/fixtures/singsoundWord.json'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { ProcessMaterialItemOptionItemModel } from '@/publicModel/ProcessMaterialItemOptionItemModel.ts'
import { QuestionItemModel } from '@/publicModel/QuestionItemModel.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { backend } from '../media.ts'

/**
 * The option is spread last, so it may bring its own id or index. Otherwise both follow from its
 * position: the first gets "0" and 0.
 */
function optionsOf(...options: object[]): QuestionItemModel {
  const question = new QuestionItemModel()
  question.optionItems = options.map((option, optionIndex) =>
    ProcessMaterialItemOptionItemModel.fromJson({ id: String(optionIndex), optionIndex, ...option }),
  )
  return question
}

/**
 * One option for each form: marked-up text that is the right answer, text long enough to wrap, a
 * sound with text, and a picture alone.
 */
const choice = optionsOf(
  { text: '<b>ship</b>', answer: true },
  { text: 'A long answer that does not fit into one line of a small phone' },
  { fileType: 2, fileUrl: 'a.mp3', text: '听一听' },
  { fileType: 3, fileUrl: `${backend}/media/cover-boat.jpg` },
)
const order = optionsOf(...['sh', 'i', 'p', 'ch', 'ee'].map(text => ({ text })))

/**
 * The reference text inside the result is also used as the text to read, so the evaluation and the
 * words on screen belong together.
 */
function reading(oralTypeId: number, result: { refText: string }): QuestionItemModel {
  const question = new QuestionItemModel()
  question.oralTypeId = oralTypeId
  question.oralText = result.refText
  question.evaluatedResult = OralEvaluatedItemV2.fromJson(result)
  return question
}

function Answers() {
  // The models are not React state, so a change to them goes unnoticed. This counter has no other
  // use than to cause a render, which is why its value is not kept.
  const [, redraw] = useState(0)
  const [log, setLog] = useState('')
  const change = (act: () => void) => {
    act()
    redraw(count => count + 1)
  }
  const choose = (option: ProcessMaterialItemOptionItemModel) =>
    change(() => {
      option.selected = !option.selected
      // Selected pieces are joined in the order of the list, not of the taps: tapping "p" and then
      // "sh" gives "shp". The empty array makes flatMap drop a piece that is not selected. A tap
      // on the choice question passes here too and leaves this text as it was.
      order.answerData = order.optionItems.flatMap(({ selected, text }) => (selected ? text : [])).join('')
    })
  const play = (kind: number, url: string, option?: ProcessMaterialItemOptionItemModel) =>
    change(() => {
      // The kind has to stay in front, because AudioPlay counts as playing while the log starts
      // with "1".
      setLog(`${kind} ${url}`)
      // Flips the flag of the tapped option alone; the other options keep theirs.
      if (option) option.isPlaying = !option.isPlaying
    })
  return (
    <>
      <AudioPlay url="step.mp3" isPlaying={log.startsWith('1')} onTap={play} />
      <OptionItems question={choice} onChoose={choose} onPlay={play} />
      <ConjunctionItems
        question={order}
        onChoose={choose}
        onClear={() =>
          change(() => {
            // answerData is worked out only when a piece is tapped, so clearing the flags would
            // leave the old text behind without the line after the loop.
            for (const piece of order.optionItems) piece.selected = false
            order.answerData = ''
          })
        }
      />
      <output>{log}</output>
    </>
  )
}

const page = (content: ReactNode) => (
  <div style={{ height: '100%', overflow: 'auto', padding: '60px 20px', background: '#fff8f5' }}>
    {content}
  </div>
)

export const practiceAnswers: RouteBuilder = () => page(<Answers />)

/**
 * The word is shown twice to compare the reading with and without its answer text. Each call of
 * reading makes a model of its own, so the two do not share state.
 */
export const practiceSteps: RouteBuilder = () =>
  page(
    <>
      <CommonText text="Which word has the sound /ʃ/?" textType={ProcessMaterialTextTypeEnum.question} />
      <CommonText text="<b>sh</b>ip 大船" textType={ProcessMaterialTextTypeEnum.normal} />
      <VideoPlay url={`${backend}/media/lesson-sh.m3u8`} />
      <EvaluateContent question={reading(1, word)} showAnswerText />
      <EvaluateContent question={reading(1, word)} showAnswerText={false} />
      <EvaluateContent question={reading(2, sentence)} showAnswerText />
      <EvaluateContent question={reading(3, paragraph)} showAnswerText />
    </>,
  )
