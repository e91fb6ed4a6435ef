import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BlankBox } from './BlankBox.tsx'
import type { BlankInfo } from './BlankInfo.tsx'

const white = 0xffffffff
const grey = 0xff666666
const tinted = 0xfffff1ed

/** A blank that shows what was chosen for it. */
export function BlankSpan({ blank }: { blank: BlankInfo }) {
  return blank.number === null ? <PlainBlank blank={blank} /> : <NumberedBlank blank={blank} />
}

function PlainBlank({ blank }: { blank: BlankInfo }) {
  const { first: color, third: background, fourth: border } = blank.colors
  const text = blank.state === 'normal' ? (blank.text ?? blank.placeholder) : blank.text
  return (
    <BlankBox {...boxOf(blank)} radius="0.3125rem" color={color} background={background} border={border}>
      {text}
    </BlankBox>
  )
}

function NumberedBlank({ blank }: { blank: BlankInfo }) {
  const { first, third, fourth: border } = blank.colors
  const isFilled = VLString.isNotEmpty(blank.text)
  const [color, background] =
    blank.state !== 'normal' ? [grey, third] : isFilled ? [first, tinted] : [white, first]
  return (
    <BlankBox
      {...boxOf(blank)}
      radius={blank.radius ?? 0}
      color={color}
      background={background}
      border={border}
    >
      {isFilled ? blank.text : blank.placeholder}
    </BlankBox>
  )
}

const boxOf = ({ width, height, number }: BlankInfo) => ({ width, height, number })
