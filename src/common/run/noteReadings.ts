import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { OralEvaluatedItemResultParagraphV2 } from '@/plugins/evaluate/OralEvaluatedItemResultParagraphV2.ts'
import type { OralEvaluatedItemResultSentenceV2 } from '@/plugins/evaluate/OralEvaluatedItemResultSentenceV2.ts'
import type { OralEvaluatedItemResultWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultWordV2.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordErrorModel } from '@/publicModel/WordErrorModel.ts'

interface ReadHomework {
  itemId: string | null
  /** In place of an item. */
  courseTask: CourseTaskDetailsItem | null
  category: number | null
  /** Only then what was read well counts as learnt. */
  redo: boolean
}

interface Scored {
  /** A word, or a phone in the engine's code. */
  char: string | null
  score: number | null
}

/** What an engine has found in a reading. */
export interface Readings {
  words: readonly Scored[]
  phones: readonly Scored[]
}

export const readingsOfWord = (result: OralEvaluatedItemResultWordV2 | null): Readings => {
  const words = result?.details ?? []
  return { words, phones: words.flatMap(({ phone }) => phone ?? []) }
}

export const readingsOfSentence = (result: OralEvaluatedItemResultSentenceV2 | null): Readings => ({
  words: (result?.details ?? []).filter(({ char }) => char),
  phones: result?.statics ?? [],
})

export const readingsOfParagraph = (result: OralEvaluatedItemResultParagraphV2 | null): Readings => ({
  words: (result?.details ?? []).flatMap(({ snt_details }) => snt_details ?? []).filter(({ char }) => char),
  phones: [],
})

const passMark = 60

const sort = (scored: readonly { text: string; score: number | null }[]) => {
  const isPassed = ({ score }: { score: number | null }) => (score ?? 0) >= passMark
  const texts = (which: readonly { text: string }[]) => which.map(({ text }) => text)
  return {
    qualified: texts(scored.filter(isPassed)),
    fallible: texts(scored.filter(each => !isPassed(each))),
  }
}

/** Notes which words and sounds of a homework the pupil has read badly, and which well. */
export function noteReadings(
  { itemId, courseTask, category, redo }: ReadHomework,
  readings: readonly Readings[],
): Promise<void> {
  const all = (kind: keyof Readings) => readings.flatMap(each => each[kind])
  const words = sort(all('words').map(({ char, score }) => ({ text: char ?? '', score })))
  const soundmarks = sort(
    all('phones')
      .map(({ char, score }) => ({ text: VLString.phoneticMapping(char), score }))
      .filter(({ text }) => text),
  )
  return WordErrorModel.saveCache(
    UserData.loggedUserData?.id ?? null,
    itemId ?? courseTask?.id ?? null,
    category,
    redo,
    redo ? words.qualified : [],
    words.fallible,
    {
      soundmarks: soundmarks.fallible,
      qualifiedSoundmarks: redo ? soundmarks.qualified : [],
      appCourseId: courseTask?.appCourseId ?? null,
    },
  )
}
