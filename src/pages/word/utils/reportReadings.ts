import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordErrorModel } from '@/publicModel/WordErrorModel.ts'
import type { WordReadingAnswerCache } from '../model/cache/WordReadingAnswerCache.ts'

interface ReadHomework {
  itemId: string | null
  courseTask: CourseTaskDetailsItem | null
  category: number | null
  /** Only then what was read well counts as learnt. */
  redo: boolean
}

interface Scored {
  text: string
  score: number | null
}

const passMark = 60

const sort = (scored: readonly Scored[]) => {
  const isPassed = ({ score }: Scored) => (score ?? 0) >= passMark
  const texts = (which: readonly Scored[]) => which.map(({ text }) => text)
  return {
    qualified: texts(scored.filter(isPassed)),
    fallible: texts(scored.filter(each => !isPassed(each))),
  }
}

/** Notes which words and sounds of a homework the pupil has read badly, and which well. */
export function reportReadings(
  { itemId, courseTask, category, redo }: ReadHomework,
  answers: readonly WordReadingAnswerCache[],
): Promise<void> {
  const details = answers.flatMap(({ result }) => result?.details ?? [])
  const words = sort(details.map(({ char, score }) => ({ text: char ?? '', score })))
  const phones = details.flatMap(({ phone }) => phone ?? [])
  const soundmarks = sort(
    phones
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
