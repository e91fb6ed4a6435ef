import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { BlankFillInfo } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import { BlankInfo } from '@/plugins/base_ui/widgets/textspan/BlankInfo.tsx'
import { MarkupParser } from '@/plugins/base_ui/widgets/textspan/MarkupParser.ts'
import type { WrittenLibModel } from './WrittenLibModel.ts'

const { clozeTest, readingComprehension, choiceSort, textCompletion, comprehensive } = WrittenTypesEnum
const { singleFill, completeSentence } = WrittenTypesEnum

/** For these types, the marks in the text of the question belong to its libs one by one. */
const chosenInText = [clozeTest, readingComprehension, choiceSort]
const typedInText = [textCompletion, comprehensive]

const [opening, closing] = ['<t>', '</t>']

/** A mark may begin with the width of its blank in logical pixels: "<t><80>…</t>". */
function widthIn(mark: string): number | null {
  const [first = '', ...rest] = mark.split('>')
  const width = rest.length > 0 ? Number(VLString.trimStrings(first, [' ', '<'])) : 0
  return Number.isInteger(width) && width > 0 ? width : null
}

/** The width of each blank of a marked-up text, in order; null where the text leaves it open. */
const widthsIn = (text: string): (number | null)[] =>
  MarkupParser.getBlankLabel(text)
    .filter(({ start, end }) => start < end)
    .map(({ start, end }) => widthIn(text.slice(start + opening.length, end - closing.length)))

function fillBlank(lib: WrittenLibModel, placeholder: string, radius: number, width: number | null = null) {
  const blank = new BlankFillInfo(lib.id, { text: '', width })
  return Object.assign(blank, { placeholder, radius })
}

/** The blanks that a lib has of its own. */
export function blanksOfLib(lib: WrittenLibModel): BlankInfo[] {
  const type = lib.writtenType
  if (type === completeSentence) return [fillBlank(lib, '请输入正确答案', 12)]
  if (type !== singleFill) return []
  return widthsIn(lib.titleType?.text ?? '').map(width => fillBlank(lib, '请填空', 6, width))
}

/** Gives the blanks in the text of a question to its libs. */
export function addBlanksOfText(
  text: string | null,
  type: WrittenTypesEnum | null,
  libs: readonly WrittenLibModel[],
): void {
  const isChosen = type?.equalOne(chosenInText)
  if (!text || !(isChosen || type?.equalOne(typedInText))) return
  widthsIn(text).forEach((width, index) => {
    const lib = libs[index]
    if (!lib) return
    const blank = isChosen
      ? Object.assign(new BlankInfo('请选择', null, { infoId: lib.id, width }), { radius: 6 })
      : fillBlank(lib, '请填空', 6, width)
    blank.number = lib.index
    lib.blankInfoList.push(blank)
  })
}
