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
const films: Omit<Dub, 'name' | 'difficulty'>[] = [
  {
    id: 'dub-kite',
    title: '小小风筝',
    seconds: 14.74,
    hasBackground: true,
    theme: '2',
    description:
      'Mia 和爷爷一起做了一只彩色风筝，她带着它来到公园，遇见了好朋友 Tom。快来给他们配音，说说你会怎样邀请朋友一起玩吧！',
    tags: ['日常对话', '户外活动', '基础'],
    lines: [
      [0.8, 2.1, 'Look up!', '抬头看！'],
      [2.25, 4.9, 'Wow! Is that your kite?', '哇！那是你的风筝吗？'],
      [5.05, 8.38, 'Yes. I made it with my grandpa.', '是的。我和爷爷一起做的。'],
      [8.53, 10.68, 'Can I hold the string?', '我可以拿着线吗？'],
      [10.83, 13.89, 'Sure. But hold it tight!', '当然。不过要抓紧哦！'],
    ],
  },
  {
    id: 'dub-carrots',
    title: '谁吃了我的胡萝卜？Who Ate All My Carrots This Morning in the Garden?',
    seconds: 34.98,
    hasBackground: true,
    theme: '1',
    description: '小兔子的胡萝卜全不见了！小熊和他一起顺着脚印去找，树后面藏着的会是谁呢？',
    tags: ['童话故事', '动物', '分角色', '进阶', '一般过去时', '疑问句'],
    lines: [
      [0.8, 3.85, 'Oh no! My carrots are gone!', '哦不！我的胡萝卜不见了！'],
      [4, 6.69, 'What is the matter, Rabbit?', '怎么了，小兔子？'],
      [6.84, 9.35, 'Somebody ate all my carrots.', '有人吃光了我的胡萝卜。'],
      [9.5, 11.79, 'How many did you have?', '你原来有多少？'],
      [11.94, 14.82, 'I had ten big ones this morning.', '今天早上我还有十根大的。'],
      [14.97, 18.91, 'Look! There are small footprints here.', '看！这里有小脚印。'],
      [19.06, 21.35, 'They go behind that tree.', '脚印到那棵树后面去了。'],
      [21.5, 23.63, 'Who is hiding there?', '谁躲在那里？'],
      [23.78, 26.72, 'I am sorry. I was so hungry.', '对不起。我太饿了。'],
      [26.87, 29.08, 'Why did you not ask me?', '你为什么不问我呢？'],
      [29.23, 31.01, 'I was too shy.', '我太害羞了。'],
      [31.16, 34.13, 'Let us all have lunch together!', '我们一起吃午饭吧！'],
    ],
  },
  {
    id: 'dub-rain',
    title: '雨中的公交站',
    seconds: 11.1,
    hasBackground: true,
    theme: '2',
    description: '下大雨了，Tom 没有带伞。',
    tags: ['日常对话', '天气'],
    lines: [
      [0.8, 2.62, 'It is raining hard!', '雨下得好大！'],
      [2.77, 5.03, 'You can share my umbrella.', '你可以和我一起撑伞。'],
      [5.18, 8, 'Thank you. You are so kind.', '谢谢你。你真好。'],
      [8.15, 10.25, 'Here comes our bus!', '我们的公交车来了！'],
    ],
  },
  {
    id: 'dub-moon',
    title: '月球上的早餐',
    seconds: 12.67,
    hasBackground: false,
    theme: 'space',
    description: '',
    tags: [],
    lines: [
      [0.8, 3.16, 'Good morning, Captain!', '早上好，船长！'],
      [3.31, 6.61, 'Good morning. What is for breakfast?', '早上好。早餐吃什么？'],
      [6.76, 9.2, 'Moon cheese, of course!', '当然是月亮奶酪！'],
      [9.35, 11.82, 'Not again, please!', '求你了，别再吃这个了！'],
    ],
  },
]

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
      lines: inParts(film.lines, atOnce),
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
