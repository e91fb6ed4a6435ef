/*
 * Makes a tiny paper with one choice and one gap, and a long one whose questions are drawn from
 * the word list, the first 75 words to be chosen and the rest to be typed.
 */
import { words } from '../words/words.ts'
import { choices, lib, paper, question, title } from './paperParts.ts'

/** A few minutes of work. */
export const shortPaper = paper('paper-short', '每日一练', [
  title('选一选', [
    question(1, [
      lib(
        { text: 'My sister ____ the flowers every morning.', score: 2, translate: '主语是第三人称单数。' },
        choices('water', '*waters', 'watering'),
      ),
    ]),
  ]),
  title('填一填', [
    question(6, [
      lib({
        text: 'The little boat sailed slowly <t></t> (在……下面) the old bridge.',
        answers: ['under'],
        score: 2,
      }),
    ]),
  ]),
])

/**
 * Filters before it cuts, so names with capitals, spaces or hyphens do not use up places.
 */
const sample = words.filter(({ name }) => /^[a-z]+$/.test(name)).slice(0, 100)
/**
 * Wraps round at the end: with a hundred words, index 70 takes the words at 77, 93 and 11. No step
 * leads back to the word itself.
 */
const others = (index: number) => [7, 23, 41].map(step => sample[(index + step) % sample.length]?.name ?? '')

/** A hundred questions, every fourth of them to be typed. */
export const longPaper = paper('paper-long', '单词大闯关 100 题', [
  title(
    '看义选词',
    sample.slice(0, 75).map(({ name, meaning }, index) => {
      // Puts the right word in without removing another, at a place that moves on with each
      // question: index 6 gives place 2, letter C.
      const texts = others(index).toSpliced(index % 4, 0, `*${name}`)
      return question(1, [lib({ text: `哪个单词的意思是“${meaning}”？` }, choices(...texts))])
    }),
  ),
  title(
    '看义写词',
    sample
      .slice(75)
      .map(({ name, meaning }) =>
        question(6, [lib({ text: `${meaning} <t></t>（${name.charAt(0)} 开头）`, answers: [name] })]),
      ),
  ),
])
