import { readFileSync } from 'node:fs'

type Line = [begin: number, end: number, text: string, translation: string]

export interface Dub {
  id: string
  title: string
  /** Of its files in the media folder; several videos may share them. */
  name: string
  seconds: number
  /** Without it the video cannot be dubbed. */
  hasBackground: boolean
  /** From 2 on. */
  difficulty: number
  /** What kind of film it is, as the dictionary of the back end says. */
  theme: string
  description: string
  tags: string[]
  lines: Line[]
}

/** A short one, a long one, one with a long title, and one whose background track is missing. */
const films: Omit<Dub, 'name' | 'difficulty' | 'lines'>[] = [
  {
    id: 'dub-kite',
    title: '小小风筝',
    seconds: 14.74,
    hasBackground: true,
    theme: '2',
    description:
      'Mia 和爷爷一起做了一只彩色风筝，她带着它来到公园，遇见了好朋友 Tom。快来给他们配音，说说你会怎样邀请朋友一起玩吧！',
    tags: ['日常对话', '户外活动', '基础'],
  },
  {
    id: 'dub-carrots',
    title: '谁吃了我的胡萝卜？Who Ate All My Carrots This Morning in the Garden?',
    seconds: 34.98,
    hasBackground: true,
    theme: '1',
    description: '小兔子的胡萝卜全不见了！小熊和他一起顺着脚印去找，树后面藏着的会是谁呢？',
    tags: ['童话故事', '动物', '分角色', '进阶', '一般过去时', '疑问句'],
  },
  {
    id: 'dub-rain',
    title: '雨中的公交站',
    seconds: 11.1,
    hasBackground: true,
    theme: '2',
    description: '下大雨了，Tom 没有带伞。',
    tags: ['日常对话', '天气'],
  },
  {
    id: 'dub-moon',
    title: '月球上的早餐',
    seconds: 12.67,
    hasBackground: false,
    theme: 'space',
    description: '',
    tags: [],
  },
]

/** What is said in a film stands beside it. */
function linesOf(film: string): Line[] {
  const text = readFileSync(new URL(`media/${film}.txt`, import.meta.url), 'utf8')
  return text
    .trim()
    .split('\n')
    .map(line => {
      const [begin, end, original = '', translation = ''] = line.split(' | ')
      return [Number(begin), Number(end), original, translation]
    })
}

/** How films are made harder: by more lines at a breath. */
const levels = [
  { difficulty: 2, atOnce: 1, title: '' },
  { difficulty: 3, atOnce: 2, title: '连读版·' },
  { difficulty: 4, atOnce: 3, title: '长段版·' },
  { difficulty: 5, atOnce: 4, title: '一口气版·' },
]

function joined(lines: Line[]): Line {
  const texts = (at: 2 | 3) => lines.map(line => line[at])
  return [lines[0]?.[0] ?? 0, lines.at(-1)?.[1] ?? 0, texts(2).join(' '), texts(3).join('')]
}

const inParts = (lines: Line[], size: number): Line[] =>
  lines.flatMap((_, index) => (index % size === 0 ? [joined(lines.slice(index, index + size))] : []))

/** All videos to dub. */
export const dubs: Dub[] = levels.flatMap(({ difficulty, atOnce, title }) =>
  films.map(film => {
    const id = atOnce === 1 ? film.id : `${film.id}-${atOnce}`
    return {
      ...film,
      id,
      name: film.id,
      title: title + film.title,
      difficulty,
      lines: inParts(linesOf(film.id), atOnce),
    }
  }),
)

/** What videos are about. */
export const dubTags = [...new Set(films.flatMap(({ tags }) => tags))].map((name, index) => ({
  id: `dub-tag-${index + 1}`,
  name,
}))

export const dubOf = (id: unknown): Dub | null => dubs.find(dub => dub.id === id) ?? null

/** As lists show it. */
export function dubSummary({ id, title, seconds, lines, tags, description }: Dub, origin: string) {
  return {
    materialId: id,
    materialName: title,
    coverUrl: `${origin}/media/${id}.webp`,
    videoDuration: seconds,
    sentenceCount: lines.length,
    description,
    tagList: dubTags.filter(tag => tags.includes(tag.name)),
  }
}

export const sentenceId = (dub: Dub, index: number) => `${dub.id}-${index + 1}`

/** With all that is needed to dub it. */
export function dubDetails(dub: Dub, origin: string) {
  const media = `${origin}/media/${dub.name}`
  return {
    ...dubSummary(dub, origin),
    videoUrl: `${media}.mp4`,
    backgroundAudioUrl: dub.hasBackground ? `${media}.mp3` : null,
    backgroundAudioDuration: dub.hasBackground ? dub.seconds : null,
    sentences: dub.lines.map(([sectionBeginTime, sectionEndTime, originalText, translatedText], index) => ({
      id: sentenceId(dub, index),
      materialId: dub.id,
      seq: index + 1,
      sectionBeginTime,
      sectionEndTime,
      originalText,
      translatedText,
    })),
  }
}
