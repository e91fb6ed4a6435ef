import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { parseJson } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { MaterialParam } from '../model/MaterialParam.ts'
import type { ParagraphList } from '../model/ParagraphList.ts'
import { Paragraphs } from '../model/Paragraphs.ts'
import { type ReadingData, withoutMarks } from '../model/ReadingData.ts'
import type { Sentences } from '../model/Sentences.ts'
import { TextPaperQuestionIds } from '../model/TextPaperQuestionIds.ts'

const whole = 1
/** For a text that does not tell its length, in seconds. */
const longest = 300

/** What the teacher has chosen for one way of practising, from the JSON text that the item carries. */
export function choicesOf(paperQuestionIds: string | null, practiceType: number): MaterialParam[] {
  try {
    const { materialParams } = TextPaperQuestionIds.fromJson(parseJson(paperQuestionIds ?? ''))
    return (materialParams ?? []).filter(each => each.practiceType === practiceType)
  } catch (error) {
    VLLog.w('text-homework', `paperQuestionIds: ${error}`)
    return []
  }
}

/** In the order in which they were chosen. */
export const chosenSentences = ({ sentences }: ReadingData, choices: readonly MaterialParam[]): Sentences[] =>
  choices.flatMap(({ sentenceIds }) =>
    sentenceIds.flatMap(chosen => sentences?.find(({ id }) => id === chosen) ?? []),
  )

function wholeText(text: ReadingData): Paragraphs {
  const { id, originalText, translatedText, audioUrl, soundLength } = text
  return Object.assign(new Paragraphs(), {
    id,
    originalText: withoutMarks(originalText),
    translatedText: withoutMarks(translatedText),
    audioUrl,
    sectionBeginTime: 0,
    sectionEndTime: soundLength,
    oralEvaluateTime: soundLength > 0 ? null : longest,
  })
}

/** The pieces of a text from one sentence to another. Where it has too few, the sentences speak for themselves. */
function joined(pieces: string | null, own: readonly (string | null)[], first: number, last: number): string {
  const split = pieces?.split('#') ?? []
  return last < split.length ? split.slice(first, last + 1).join('') : own.slice(first, last + 1).join(' ')
}

function paragraphOf(text: ReadingData, { paragraphId, sentenceIds }: ParagraphList): Paragraphs[] {
  const sentences = text.sentences ?? []
  const isChosen = ({ id }: Sentences) => id !== null && sentenceIds.includes(id)
  const first = sentences.findIndex(isChosen)
  const last = sentences.findLastIndex(isChosen)
  if (first < 0) return []
  VLLog.i('句子：', `${first}-${last}`)
  const { originalTextV2, translatedTextV2, audioUrl } = text
  const originals = sentences.map(({ originalText }) => originalText)
  const translations = sentences.map(({ translatedText }) => translatedText)
  return [
    Object.assign(new Paragraphs(), {
      id: paragraphId,
      originalText: joined(originalTextV2, originals, first, last),
      translatedText: joined(translatedTextV2, translations, first, last),
      audioUrl,
      sectionBeginTime: sentences[first]?.sectionBeginTime ?? null,
      sectionEndTime: sentences[last]?.sectionEndTime ?? null,
    }),
  ]
}

/** Each goes from its first to its last chosen sentence. */
export const chosenParagraphs = (text: ReadingData, choices: readonly MaterialParam[]): Paragraphs[] =>
  choices.flatMap(({ paragraphType, paragraphs }) =>
    paragraphType === whole ? wholeText(text) : (paragraphs ?? []).flatMap(each => paragraphOf(text, each)),
  )

/** The words with the meanings that the teacher has chosen for them. */
export function withChosenMeanings(
  words: readonly WordDetailsModel[],
  choices: readonly MaterialParam[],
): readonly WordDetailsModel[] {
  for (const { id, textBookParaphrase } of choices.flatMap(({ wordList }) => wordList ?? [])) {
    const word = words.find(each => each.id === id)
    if (word && typeof textBookParaphrase === 'string') word.textBookParaphrase = textBookParaphrase
  }
  return words
}
