import type { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { type Readings, readingsOfWord } from '@/common/run/noteReadings.ts'
import type { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { SentenceList } from '../cache/SentenceList.ts'
import type { TextAnswerCacheModel } from '../cache/TextAnswerCacheModel.ts'
import { TextParagraphAnswerCache } from '../cache/TextParagraphAnswerCache.ts'
import { TextWordAnswerCache } from '../cache/TextWordAnswerCache.ts'
import type { Paragraphs } from '../model/Paragraphs.ts'
import type { Sentences } from '../model/Sentences.ts'
import { asParagraph, viewOf } from './resultViews.ts'

export interface TextQuestion extends OralEvaluateQuestionBaseV2 {
  id: string | null
}

export interface TextAnswer {
  score: number | null
  /** The uploaded recording. */
  audioUrl: string | null
}

/** How one way of practising a text keeps its answers. */
export interface TextPart<Question extends TextQuestion, Answer extends TextAnswer> {
  /** What the engine is asked to score. */
  oralType: OralType
  /** By the ids of the questions. */
  read(cache: TextAnswerCacheModel): Map<string, Answer>
  write(cache: TextAnswerCacheModel, answers: Map<string, Answer>): void
  answerOf(question: Question, item: OralEvaluatedItemV2): Answer
  /** What the engine has found, as the answer keeps it. */
  resultOf(answer: Answer): OralEvaluatedItemV2 | null
  readingsOf(question: Question, item: OralEvaluatedItemV2): Readings
}

export const paragraphPart: TextPart<Paragraphs, TextParagraphAnswerCache> = {
  oralType: OralType.paragraph,
  read: ({ textParagraph }) => new Map(textParagraph),
  write(cache, answers) {
    cache.textParagraph = answers
  },
  answerOf: (_, item) =>
    Object.assign(new TextParagraphAnswerCache(), asParagraph.scoresOf(item), {
      audioDuration: Math.round(item.waveTimeOnMilliSecond),
      ext: item,
    }),
  resultOf: ({ ext }) => ext,
  readingsOf: (_, item) => asParagraph.readingsOf(item),
}

const sentencePart = (
  key: 'textSentenceReading' | 'textSentenceRecite',
): TextPart<Sentences, SentenceList> => ({
  oralType: OralType.sentence,
  read: cache => new Map(cache[key]),
  write(cache, answers) {
    cache[key] = answers
  },
  answerOf: ({ id, evaluatingType }, item) =>
    Object.assign(new SentenceList(), viewOf(evaluatingType).scoresOf(item), {
      sentenceId: id,
      audioDuration: item.waveTime,
      ext: item,
    }),
  resultOf: ({ ext }) => ext,
  readingsOf: ({ evaluatingType }, item) => viewOf(evaluatingType).readingsOf(item),
})

export const followingPart = sentencePart('textSentenceReading')
export const recitationPart = sentencePart('textSentenceRecite')

export const wordPart: TextPart<WordDetailsModel, TextWordAnswerCache> = {
  oralType: OralType.word,
  read: ({ textWordReading }) => new Map(textWordReading?.map(answer => [answer.wordId, answer])),
  write(cache, answers) {
    cache.textWordReading = [...answers.values()]
  },
  answerOf({ id, name }, item) {
    const overall = item.resultOfWord?.overall ?? null
    const score = overall === null ? null : VLDouble.vlFixed(overall)
    return Object.assign(new TextWordAnswerCache(), { wordId: id ?? '', wordName: name, score, result: item })
  },
  resultOf: ({ result }) => result,
  readingsOf: (_, { resultOfWord }) => readingsOfWord(resultOfWord),
}
