import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import type { LoadScreen } from '@/common/utils/openScreen.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'

/** Brings the screen for one way of practising a text. Null when there is none, or nothing to practise. */
export function practiceOf(
  item: ReadingData,
  type: number,
  title: string,
  known: KnownAnswers,
): LoadScreen | null {
  // What is read there leaves the page's own text as it is.
  const text = ReadingData.fromJson(item.toJson())
  const sentences = text.sentences ?? []
  if (type === TextPracticeType.fullReading.value) {
    return async () =>
      new (await import('@/pages/text/TextReadingPage.tsx')).TextReadingPage(text, { title, known })
  }
  if (sentences.length === 0) return null
  if (type === TextPracticeType.repeatBySentence.value) {
    return async () => {
      const { TextSentenceReadingPage } = await import('@/pages/text/TextSentenceReadingPage.tsx')
      return new TextSentenceReadingPage(sentences, { textModel: text, title, known })
    }
  }
  if (type === TextPracticeType.reciteBySentence.value) {
    return async () => {
      const { TextSentenceRecitePage } = await import('@/pages/text/TextSentenceRecitePage.tsx')
      return new TextSentenceRecitePage(text, sentences, { title, known })
    }
  }
  return null
}
