import { showPicture } from '@/common/utils/dialog/showPicture.tsx'
import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { WriteModel } from './model/WriteModel.ts'

/** A whole number at the start, unless it goes on behind the point as in "3.5 million". */
const oldNumber = /^\s*\d+(?=\.(?!\d))/
const picture = '<image:'
const linesOrPicture = /\n+(?:<image:)?|<image:/g

function numbered(text: string | null, index: number): string {
  if (!VLString.isNotEmpty(text)) return `${index}.\n`
  const stem = text.replaceAll(linesOrPicture, found => (found.endsWith(picture) ? `\n${picture}` : found))
  return oldNumber.test(stem) ? stem.replace(oldNumber, String(index)) : `${index}.${stem}`
}

export class WriteUtils {
  /** Puts the number of each lib before its text. Words to be put in order and items to be joined have none. */
  static setNumber(questions: readonly WriteModel[]): void {
    const { makeSentence, choiceConnection } = WrittenTypesEnum
    for (const { writtenType, libs } of questions) {
      if (writtenType?.equalOne([makeSentence, choiceConnection])) continue
      for (const { titleType, index } of libs) {
        if (titleType) titleType.text = numbered(titleType.text, index)
      }
    }
  }

  static showPicture(context: BuildContext, url: string | null): void {
    if (VLString.isNotEmpty(url)) showPicture(context, url)
  }
}
