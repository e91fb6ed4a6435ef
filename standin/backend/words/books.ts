import { type Word, words } from './words.ts'

interface Unit {
  id: string
  name: string
  shortName: string
  children?: Unit[]
}

interface Book {
  id: string
  name: string
  cover: string
  /** 1 for a junior high school, 2 for a senior one. */
  section: number
  units: Unit[]
}

const unit = (id: string, shortName: string, title: string, children?: Unit[]): Unit => ({
  id,
  name: `${shortName} ${title}`,
  shortName,
  ...(children ? { children } : {}),
})

/** The ids of the units lead to the files and sections of `units`. */
const series: { id: number; name: string; chineseName: string; books: Book[] }[] = [
  {
    id: 1,
    name: '阳光英语',
    chineseName: '阳光英语',
    books: [
      {
        id: 'book-7a',
        name: '七年级上册',
        cover: 'book-7a.webp',
        section: 1,
        units: [
          unit('school', 'Unit 1', 'My School Day', [
            unit('school-1', 'Section A', 'In the Classroom'),
            unit('school-2', 'Section B', 'After the Bell'),
          ]),
          unit('park', 'Unit 2', 'A Day in the Park'),
          unit('revision', 'Revision', 'Units 1–2'),
        ],
      },
      {
        id: 'book-7b',
        name: '七年级下册',
        cover: 'book-7b.webp',
        section: 1,
        units: [unit('travel', 'Unit 1', 'Going Places')],
      },
    ],
  },
  {
    id: 2,
    name: '海鸥英语',
    chineseName: '海鸥英语',
    books: [
      {
        id: 'book-senior',
        name: '高中必修第一册',
        cover: 'book-senior.webp',
        section: 2,
        units: [unit('ideas', 'Unit 1', 'Ideas That Help')],
      },
    ],
  },
]

const books = series.flatMap(each => each.books)

export const bookSeries = (origin: string) =>
  series.map(({ books: textbooks, ...head }) => ({
    ...head,
    textbookList: textbooks.map(({ cover, units, ...book }, index) => ({
      ...book,
      coverPicture: `${origin}/media/${cover}`,
      seq: index + 1,
      unitNums: units.length,
    })),
  }))

/** The units as they are sent: each knows its book, and the unit above it. */
const placed = (units: Unit[], textbookId: string, parentId: string | null): object[] =>
  units.map(({ children, ...each }, index) => ({
    ...each,
    textbookId,
    parentId,
    seq: index + 1,
    children: children ? placed(children, textbookId, each.id) : null,
  }))

/** None when there is no such book. */
export const unitsOf = (bookId: unknown): object[] =>
  placed(books.find(({ id }) => id === bookId)?.units ?? [], String(bookId), null)

/** The words of a unit, which a request names together with the units below it. */
export function wordsOfUnit({ pidUnitId, textbookUnitIds }: Record<string, unknown>): Word[] {
  const ids = [pidUnitId, ...(Array.isArray(textbookUnitIds) ? textbookUnitIds : [])]
  return words.filter(({ section }) => ids.some(id => section === id || section.startsWith(`${id}-`)))
}
