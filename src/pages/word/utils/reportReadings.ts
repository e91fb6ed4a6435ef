import { noteReadings, readingsOfWord } from '@/common/run/noteReadings.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import type { WordReadingAnswerCache } from '../model/cache/WordReadingAnswerCache.ts'

interface ReadHomework {
  itemId: string | null
  courseTask: CourseTaskDetailsItem | null
  category: number | null
  redo: boolean
}

/** Notes which words and sounds of a homework the pupil has read badly, and which well. */
export const reportReadings = (
  { itemId, courseTask, category, redo }: ReadHomework,
  answers: readonly WordReadingAnswerCache[],
): Promise<void> =>
  noteReadings(
    {
      itemId: itemId ?? courseTask?.id ?? null,
      appCourseId: courseTask?.appCourseId ?? null,
      category,
      redo,
    },
    answers.map(({ result }) => readingsOfWord(result)),
  )
