/** A file of the sample content; `papers` puts its address in the place. */
export const media = (file: string) => `media:${file}`

type Fields = Record<string, unknown>

export interface Option {
  text?: string
  picture?: string
  isRight?: boolean
}

/** What a lib says besides its options. */
export interface LibFields extends Fields {
  text?: string
  /** The marks it earns; 1 when not given. */
  score?: number
}

const letters = 'ABCDEFGHIJ'

/** Options with their letters; a "*" marks a right one. */
export const choices = (...texts: string[]): Option[] =>
  texts.map(text => ({ text: text.replace('*', ''), isRight: text.startsWith('*') }))

/** The same options with another right one. */
export const withRight = (texts: readonly string[], right: number): Option[] =>
  texts.map((text, index) => ({ text, isRight: index === right }))

export const lib = ({ score = 1, ...body }: LibFields, options?: readonly Option[]) => ({
  totalScore: score,
  titleType: {
    ...body,
    ...(options && {
      optionsTypeList: options.map(({ text = '', picture, isRight = false }, index) => ({
        id: `o${index + 1}`,
        text: `${letters[index]}. ${text}`,
        fileUrl: picture ? media(picture) : null,
        answer: isRight,
        seq: index + 1,
      })),
    }),
  },
})

type Lib = ReturnType<typeof lib>

const marksOf = (libs: readonly Lib[]) => libs.reduce((sum, { totalScore }) => sum + totalScore, 0)

/** `type` is the value of a `WrittenTypesEnum`. */
export const question = (type: number, libs: readonly Lib[], fields: Fields = {}) => ({
  type: String(type),
  writeLibType: 'common',
  totalScore: String(marksOf(libs)),
  writtenLibList: libs,
  ...fields,
})

type Question = ReturnType<typeof question>

export const title = (titleName: string, questions: readonly Question[], titleContent = '') => ({
  titleName,
  titleContent,
  totalScore: marksOf(questions.flatMap(({ writtenLibList }) => writtenLibList)),
  writtenList: questions,
})

export type Title = ReturnType<typeof title>

/** Gives each part the id by which answers name it. */
export const paper = (id: string, shortName: string, titles: readonly Title[]) => ({
  id,
  name: shortName,
  shortName,
  groupType: 14,
  writtenTitleBaseList: titles.map((section, t) => ({
    ...section,
    id: `${id}-${t + 1}`,
    seq: t + 1,
    writtenList: section.writtenList.map((each, q) => ({
      ...each,
      id: `${id}-${t + 1}-${q + 1}`,
      seq: q + 1,
      writtenLibList: each.writtenLibList.map((one, l) => ({
        ...one,
        id: `${id}-${t + 1}-${q + 1}-${l + 1}`,
        seq: l + 1,
      })),
    })),
  })),
})

export type Paper = ReturnType<typeof paper>
