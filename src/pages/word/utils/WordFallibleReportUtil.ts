import { postStatistics } from '@/common/utils/postStatistics.ts'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import type { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { courseSource } from '@/publicModel/WordErrorData.ts'
import type { WordChoiceAnswerCache } from '../model/cache/WordChoiceAnswerCache.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'

/** Tells the statistics which words of a course task the pupil got wrong. */
export class WordFallibleReportUtil {
  /** Never fails: the answers themselves are safe by then. */
  static async reportFallibleWords(
    answers: ReadonlyMap<string, WordChoiceAnswerCache> | null,
    taskItem: Pick<CourseTaskDetailsItem, 'id' | 'appCourseId'>,
    studentId: string,
    words: readonly WordDetailsModel[],
  ): Promise<void> {
    const fallibleWords = [...(answers ?? [])].flatMap(([wordId, { wrongNum }]) => {
      const word = wrongNum > 0 && words.find(({ id }) => id === wordId)
      return word ? { wordId, wrongNum, materialType: word.materialType ?? WordMaterial.word } : []
    })
    if (fallibleWords.length === 0) return
    const { id, appCourseId } = taskItem
    await postStatistics(
      { studentId, appCourseTaskItemId: id, appCourseId, source: courseSource, fallibleWords },
      '/apiv2/common/statistics/fallibleWord/dataCollect',
    )
  }
}
