import { chosenOf } from './texts/texts.ts'

export const hour = 60 * 60_000
export const day = 24 * hour

export interface Sample {
  id: string
  name: string
  status: string
  [key: string]: unknown
}

export interface Group {
  id: string
  name: string
  status: string
  /** In days from today, on which it starts whatever the hour is now. */
  starts: number
  /** From now, in milliseconds. */
  ends: number
  items: Sample[]
  [key: string]: unknown
}

export const homeworkWords = ['bamboo', 'breakfast', 'bridge', 'flower', 'kite'].map(name => `w-${name}`)

/** What an item of each type brings with it. */
const contents: Record<number, object> = {
  7: { paperQuestionIds: homeworkWords.join(',') },
  8: { paperGroupId: 'dub-kite' },
  9: {
    paperQuestionIds: JSON.stringify(
      homeworkWords.map(id => ({ id, materialType: 'content.material.wordPhrase', groupId: 'group-1' })),
    ),
  },
  24: { paperQuestionIds: chosenOf('text-kite', { ways: [1, 2, 5, 7] }) },
  27: { materialId: 'listen-kite' },
  30: { materialId: 'listen-boat' },
}

export const item = (id: string, name: string, flag: number, more: object = {}): Sample => ({
  id,
  name,
  flag,
  status: '0',
  score: null,
  totalScore: 100,
  answerTimes: 1,
  category: 1,
  isLock: 0,
  toPublic: 1,
  ...contents[flag],
  ...more,
})

export const bag = (id: string, name: string, items: Sample[], more: object = {}): Group => ({
  id,
  name,
  items,
  status: '0',
  starts: -2,
  ends: 2 * day,
  wordHomeworkVersion: 1,
  ...more,
})
