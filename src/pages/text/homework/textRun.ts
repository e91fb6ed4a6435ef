import type { LoadScreen } from '@/common/utils/openScreen.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import type { TextReadingV2DataModel } from '../model/TextReadingV2DataModel.ts'
import type { TextPracticeOptions } from '../run/TextPracticePage.ts'
import { choicesOf, chosenParagraphs, chosenSentences, withChosenMeanings } from './chosenContent.ts'

/** Imports the screen of a way of practising a text and makes it; null when there is nothing to practise. */
export function textRun(
  type: TextPracticeType,
  { readingData: text, wordData }: TextReadingV2DataModel,
  paperQuestionIds: string | null,
  options: TextPracticeOptions,
): LoadScreen | null {
  const choices = choicesOf(paperQuestionIds, type.value)
  if (type === TextPracticeType.wordReading) {
    if (!wordData?.length) return null
    const words = options.courseTask ? withChosenMeanings(wordData, choices) : wordData
    return async () => new (await import('../TextWordReadingPage.ts')).TextWordReadingPage(words, options)
  }
  if (!text) return null
  if (type === TextPracticeType.fullReading) {
    const paragraphs = chosenParagraphs(text, choices)
    if (paragraphs.length === 0) return null
    return async () => {
      const { TextParagraphReadingPage } = await import('../TextParagraphReadingPage.tsx')
      return new TextParagraphReadingPage(paragraphs, options)
    }
  }
  const sentences = chosenSentences(text, choices)
  if (sentences.length === 0) return null
  if (type === TextPracticeType.repeatBySentence) {
    return async () => {
      const { TextSentenceReadingPage } = await import('../TextSentenceReadingPage.tsx')
      return new TextSentenceReadingPage(sentences, { textModel: text, ...options })
    }
  }
  return async () => {
    const { TextSentenceRecitePage } = await import('../TextSentenceRecitePage.tsx')
    return new TextSentenceRecitePage(text, sentences, options)
  }
}
