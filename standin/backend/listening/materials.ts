import { readingText } from '../texts/texts.ts'
import { lighthouse } from './lighthouse.ts'

interface Sentence {
  originalText: string
  translatedText?: string | null
  /** In the sound, in seconds. */
  sectionBeginTime: number
  sectionEndTime: number
}

interface Material {
  id: string
  title: string
  /** Of the sound or the film. */
  file: string
  seconds: number
  cover?: string
  originalText?: string
  translatedText?: string | null
  /** Empty for a material whose times nobody has noted. */
  sentences?: Sentence[]
}

const oneSentence = (
  id: string,
  title: string,
  file: string,
  seconds: number,
  originalText: string,
  translatedText: string,
): Material => ({
  id,
  title,
  file,
  seconds,
  originalText,
  translatedText,
  sentences: [{ originalText, translatedText, sectionBeginTime: 0, sectionEndTime: seconds }],
})

/** What pupils also read aloud. */
function ofText(id: string, textId: string, title: string, { isTimed = true } = {}): Material {
  const { sentences = [], originalText, translatedText, audioDuration } = readingText(textId, '') ?? {}
  return {
    id,
    title,
    file: `${textId}.mp3`,
    seconds: Number(audioDuration),
    cover: 'cover-library.jpg',
    originalText,
    translatedText,
    sentences: isTimed ? sentences : [],
  }
}

/** Short and long ones, a film, and one without times. */
const materials: Material[] = [
  oneSentence(
    'listen-kite',
    'We Built a Kite 我们做了一只风筝',
    'sentence-kite.mp3',
    4.8,
    'We built a kite out of paper, string and thin bamboo.',
    '我们用纸、线和细竹条做了一只风筝。',
  ),
  oneSentence(
    'listen-boat',
    'The Little Boat 小船',
    'sentence-boat.mp3',
    3.9,
    'The little boat sailed slowly under the old bridge.',
    '小船慢慢地从老桥下驶过。',
  ),
  oneSentence(
    'listen-flowers',
    'Flowers in the Morning 早晨的花',
    'sentence-flowers.mp3',
    3.6,
    'My sister waters the flowers every morning.',
    '我姐姐每天早上给花浇水。',
  ),
  {
    id: 'listen-lighthouse',
    title: 'The Lighthouse Keeper 灯塔守护人',
    file: 'story-lighthouse.mp3',
    seconds: lighthouse.at(-1)?.sectionEndTime ?? 0,
    cover: 'cover-boat.jpg',
    sentences: lighthouse,
  },
  ofText('listen-weekend', 'text-kite', 'A Windy Sunday 有风的星期天'),
  ofText('listen-letter', 'text-letter', 'A Letter from Mia 米娅的来信'),
  ofText('listen-library', 'text-library', 'At the Library 在图书馆（没有逐句时间的素材）', {
    isTimed: false,
  }),
  {
    id: 'listen-film',
    title: 'Who Ate My Carrots? 谁吃了我的胡萝卜',
    file: 'dub-carrots.mp4',
    seconds: 34.98,
    cover: 'dub-carrots.webp',
    originalText: 'Oh no! My carrots are gone! What is the matter, Rabbit? Somebody ate all my carrots.',
  },
]

const plays = new Map<string, number>()
const playsOf = (id: string) => plays.get(id) ?? id.length * 83

export const countPlay = (id: string) => plays.set(id, playsOf(id) + 1)

/** "listen-kite~7" is one of many copies. */
const materialOf = (id: unknown) => materials.find(each => each.id === String(id).split('~')[0])

/** One material in full; undefined when there is none with the id. */
export function listeningMaterial(id: unknown, origin: string) {
  const found = materialOf(id)
  if (!found) return undefined
  const { file, seconds, sentences, cover = 'cover-kite.jpg', ...texts } = found
  return {
    ...texts,
    id,
    mediaType: file.endsWith('.mp4') ? 'VIDEO' : 'AUDIO',
    mediaUrl: `${origin}/media/${file}`,
    duration: seconds,
    playNum: playsOf(String(id)),
    coverPicture: `${origin}/media/${cover}`,
    ...(sentences && {
      sections: sentences.map((sentence, index) => ({
        ...sentence,
        id: `${found.id}-${index + 1}`,
        audioEval: index < 3,
      })),
    }),
  }
}

/** As an album lists it, without the address of the sound. */
export function materialEntry(id: string, index: number) {
  const { title, seconds } = materialOf(id) ?? {}
  return { id, title, duration: seconds, playNum: playsOf(id), seq: index + 1 }
}
