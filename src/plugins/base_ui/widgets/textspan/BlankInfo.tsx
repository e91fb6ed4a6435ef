import type { ReactNode } from 'react'
import { VLMetaDataQuadruple } from '@/plugins/base_kit/base/extension/VLMetaData.ts'
import { BlankFillResult } from './BlankFillResult.ts'
import { BlankSpan } from './BlankSpan.tsx'

export type BlankFillState = 'normal' | 'editing' | 'reviewing'
export type BlankStyle = 'orange'

/** Text, placeholder, background and border, each 0xAARRGGBB. */
export type BlankColors = VLMetaDataQuadruple<number, number, number, number>

const white = 0xffffffff
const transparent = 0

const reviewColors: Record<string, BlankColors> = {
  回答正确: new VLMetaDataQuadruple(0xff00cd8e, transparent, 0xffd9f9ef, 0xff00cd8e),
  回答错误: new VLMetaDataQuadruple(0xffff7c64, transparent, 0xffffeeeb, 0xffff7c64),
  回答不准确: new VLMetaDataQuadruple(0xffffb000, transparent, 0xfffff0cd, 0xffffb000),
}
const unansweredColors: BlankColors = new VLMetaDataQuadruple(white, transparent, 0xffcacfd3, 0xffcacfd3)

/** A blank of a question text, kept by its screen for as long as the question is shown. */
export class BlankInfo {
  infoId: string | null
  /** In logical pixels, not scaled; null for the width of the design. */
  width: number | null
  height: number | null = null
  /** The serial number in front of the text. */
  number: number | null = null
  state: BlankFillState = 'normal'
  fillResult: BlankFillResult | null = null
  style: BlankStyle = 'orange'
  radius: number | null = null

  textColor = 0
  backgroundColor = 0
  borderColor = 0
  hintColor = 0
  editingTextColor = 0
  editingBorderColor = 0
  editingHintColor = 0

  constructor(
    public placeholder: string | null = null,
    public text: string | null = null,
    { infoId = null, width = null }: { infoId?: string | null; width?: number | null } = {},
  ) {
    this.infoId = infoId
    this.width = width
    this.setColor()
  }

  setColor(): void {
    this.textColor = this.borderColor = this.editingTextColor = this.editingBorderColor = 0xffff7c53
    this.backgroundColor = 0xfffff1ed
    this.hintColor = this.editingHintColor = 0xff999999
  }

  get colors(): BlankColors {
    if (this.state === 'reviewing') return reviewColors[this.fillResult?.text ?? ''] ?? unansweredColors
    if (this.state === 'editing') {
      return new VLMetaDataQuadruple(
        this.editingTextColor,
        this.editingHintColor,
        white,
        this.editingBorderColor,
      )
    }
    return new VLMetaDataQuadruple(this.textColor, this.hintColor, this.backgroundColor, this.borderColor)
  }

  /** The blank as a part of a line, standing on its baseline. */
  createSpan(): ReactNode {
    return <BlankSpan blank={this} />
  }

  getFillResult(
    answers: readonly string[],
    partAnswers: readonly string[] | null | undefined,
    { saveResult = false }: { saveResult?: boolean } = {},
  ): BlankFillResult {
    const result = BlankFillResult.computedFillResult(answers, this.text, partAnswers, {
      correctPartScoreRate: 0,
    })
    if (saveResult) this.fillResult = result
    return result
  }
}
