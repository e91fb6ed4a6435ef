/** How a stream behaves that names the film "lesson-film". */
export type Temper = 'good' | 'stalls' | 'silent' | 'broken'

interface Stream {
  height: number
  temper: Temper
}

const both = (first: Temper, second: Temper = 'good'): Stream[] => [
  { height: 720, temper: first },
  { height: 480, temper: second },
]

/** The streams of a lesson's film, by what the lesson shows about bad networks. */
export const lessonFilms = {
  good: both('good'),
  /** The first stream comes to a halt after a while, the second one goes on. */
  rescued: both('stalls'),
  /** The first one never begins. */
  late: both('silent'),
  /** What there is ends in an error. */
  broken: [{ height: 480, temper: 'broken' }],
  /** Both come to a halt. */
  stuck: both('stalls', 'stalls'),
  /** Not ready to be played yet. */
  missing: [],
} satisfies Record<string, Stream[]>

export type LessonFilm = keyof typeof lessonFilms

/** In seconds. */
export const filmLength = 74
