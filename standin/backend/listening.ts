/** The sample album of the listening player, with its short sentences. */
const sentences = [
  {
    id: 'listen-kite',
    title: 'We Built a Kite 我们做了一只风筝',
    file: 'sentence-kite',
    seconds: 4.8,
    originalText: 'We built a kite out of paper, string and thin bamboo.',
    translatedText: '我们用纸、线和细竹条做了一只风筝。',
  },
  {
    id: 'listen-boat',
    title: 'The Little Boat 小船',
    file: 'sentence-boat',
    seconds: 3.9,
    originalText: 'The little boat sailed slowly under the old bridge.',
    translatedText: '小船慢慢地从老桥下驶过。',
  },
  {
    id: 'listen-flowers',
    title: 'Flowers in the Morning 早晨的花',
    file: 'sentence-flowers',
    seconds: 3.6,
    originalText: 'My sister waters the flowers every morning.',
    translatedText: '我姐姐每天早上给花浇水。',
  },
]

const plays = new Map<string, number>()

export const countPlay = (id: string) => plays.set(id, (plays.get(id) ?? 0) + 1)

/** One material in full; undefined when there is none with the id. */
export function listeningMaterial(id: unknown, origin: string) {
  const found = sentences.find(each => each.id === id)
  if (!found) return undefined
  const { file, seconds, ...texts } = found
  return {
    ...texts,
    mediaType: 'AUDIO',
    mediaUrl: `${origin}/media/${file}.mp3`,
    duration: seconds,
    playNum: plays.get(found.id) ?? 0,
    coverPicture: `${origin}/media/cover-kite.jpg`,
    sections: [
      {
        id: `${found.id}-1`,
        originalText: texts.originalText,
        translatedText: texts.translatedText,
        sectionBeginTime: 0,
        sectionEndTime: seconds,
        audioEval: true,
      },
    ],
  }
}

/** The list of an album leaves out the addresses of the sounds. */
export const listeningAlbum = (origin: string) => ({
  id: 'album-afternoon',
  name: '课后小故事 Stories for the Afternoon',
  introduction: '三个短短的英语句子，放学路上听一听。',
  coverPicture: `${origin}/media/cover-kite.jpg`,
  subscribeNum: 12,
  playNum: 1500,
  subscribeFlag: false,
  listenReadMaterialList: sentences.map(({ id, title, seconds }, index) => ({
    id,
    title,
    duration: seconds,
    playNum: plays.get(id) ?? 0,
    seq: index + 1,
  })),
})
