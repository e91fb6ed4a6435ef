interface Sentence {
  original: string
  translated?: string
  /** In the text's sound, in seconds. */
  ends: number
  /** 0: not read. 2: scored as a word, 3: as a paragraph, else as a sentence. */
  evaluatingType?: number
  startsParagraph?: boolean
}

interface SampleText {
  name: string
  sentences: Sentence[]
  words: string[]
}

const texts: Record<string, SampleText> = {
  'text-kite': {
    name: 'We Built a Kite',
    words: ['w-kite', 'w-bamboo', 'w-bridge'],
    sentences: [
      {
        original: 'Last Sunday my brother and I built a kite.',
        translated: '上周日，我和弟弟做了一只风筝。',
        ends: 3.8,
        startsParagraph: true,
      },
      {
        original: 'We made it out of paper, string and thin bamboo.',
        translated: '我们用纸、线和细竹条来做。',
        ends: 8.23,
      },
      {
        original: 'Grandpa showed us how to tie the corners.',
        translated: '爷爷教我们怎么把四个角绑好。',
        ends: 11.94,
      },
      {
        original: 'It was as tall as my little brother!',
        translated: '它和我弟弟一样高！',
        ends: 14.97,
      },
      {
        original: 'In the afternoon we took it to the park.',
        translated: '下午，我们带着它去了公园。',
        ends: 18.3,
        startsParagraph: true,
      },
      {
        original: 'There was hardly any wind, so we had to wait.',
        translated: '几乎没有风，我们只好等着。',
        ends: 22.4,
      },
      {
        original: 'We sat under a tree and ate some oranges.',
        translated: '我们坐在树下，吃了几个橙子。',
        ends: 26.16,
      },
      { original: 'Then the leaves began to move.', translated: '这时，树叶动了起来。', ends: 28.96 },
      {
        original: 'I ran as fast as I could, and my brother let go.',
        translated: '我拼命地跑，弟弟松开了手。',
        ends: 33.51,
        startsParagraph: true,
      },
      {
        original: 'Up went the kite, over the trees and the old bridge.',
        translated: '风筝飞起来了，飞过了树梢和老桥。',
        ends: 38.12,
      },
      {
        original: '“It looks like a bird,” said Grandpa.',
        translated: '“它像一只鸟。”爷爷说。',
        ends: 41.59,
      },
      {
        original: 'Next week we are going to build one for him.',
        translated: '下个星期，我们要给他也做一只。',
        ends: 45.45,
      },
    ],
  },
  'text-letter': {
    name: 'A Letter from Mia',
    words: [],
    sentences: [
      {
        original: 'Dear Lin,',
        translated: '亲爱的林：',
        ends: 1.25,
        evaluatingType: 0,
        startsParagraph: true,
      },
      {
        original: 'My name is Mia and I am [12/twelve] years old.',
        translated: '我叫米娅，今年十二岁。',
        ends: 5.35,
        startsParagraph: true,
      },
      {
        original: 'I live with my parents in a small town by the sea.',
        translated: '我和爸爸妈妈住在海边的一座小镇上。',
        ends: 9.76,
      },
      {
        original: 'My school begins at [8:30/half past eight], and I always go there by bike.',
        translated: '学校八点半上课，我总是骑自行车去。',
        ends: 15.69,
      },
      {
        original:
          'After school I play <b>basketball</b> with my friends. On rainy days we read in the library or play chess.',
        translated: '放学后我和朋友们打篮球。下雨天我们在图书馆看书或者下棋。',
        ends: 24.31,
        evaluatingType: 3,
        startsParagraph: true,
      },
      { original: 'What do you do after school?', translated: '你放学后做什么呢？', ends: 27.02 },
      { original: 'Please write back soon!', translated: '请快点给我回信！', ends: 29.2 },
      { original: 'Goodbye!', translated: '再见！', ends: 30.34, evaluatingType: 2, startsParagraph: true },
    ],
  },
  'text-library': {
    name: 'At the Library',
    words: [],
    sentences: [
      { original: 'Excuse me, where are the English books?', ends: 3.52, startsParagraph: true },
      { original: 'They are on the second floor, next to the window.', ends: 7.67, startsParagraph: true },
      { original: 'How many books can I borrow?', ends: 10.25, startsParagraph: true },
      { original: 'You can take three books for two weeks.', ends: 13.76, startsParagraph: true },
      { original: 'May I eat in here?', ends: 15.81, startsParagraph: true },
      { original: 'No, but there is a café downstairs.', ends: 19.25, startsParagraph: true },
    ],
  },
}

const idOf = (textId: string, index: number) => `${textId}-${index + 1}`

/** What belongs to each sentence, with "#" between them and line breaks before paragraphs. */
const joined = (sentences: Sentence[], textOf: (sentence: Sentence) => string, blank: string) =>
  sentences
    .map((sentence, index) => {
      const next = sentences[index + 1]
      const gap = !next ? '' : next.startsParagraph ? '\n' : blank
      return textOf(sentence) + gap
    })
    .join('#')

/** A text as the back end sends it; undefined when there is none with the id. */
export function readingText(textId: unknown, origin: string) {
  const found = texts[String(textId)]
  if (!found) return undefined
  const { name, sentences } = found
  const id = String(textId)
  const originalText = joined(sentences, ({ original }) => original, ' ')
  const hasTranslation = sentences.every(({ translated }) => translated)
  const translatedText = hasTranslation ? joined(sentences, ({ translated = '' }) => translated, '') : null
  return {
    id,
    name,
    shortName: name,
    materialType: 1,
    audioUrl: `${origin}/media/${id}.mp3`,
    audioDuration: sentences.at(-1)?.ends,
    originalText,
    translatedText,
    originalTextV2: originalText,
    translatedTextV2: translatedText,
    sentences: sentences.map(({ original, translated = null, ends, evaluatingType = 1 }, index) => ({
      id: idOf(id, index),
      materialId: id,
      originalText: original,
      translatedText: translated,
      sectionBeginTime: sentences[index - 1]?.ends ?? 0,
      sectionEndTime: ends,
      evaluatingType,
    })),
  }
}

type Item = Record<string, unknown> | undefined

const textType = 24

const choiceOf = (item: Item) =>
  item?.flag === textType ? Object(JSON.parse(String(item.paperQuestionIds))) : null

/** What text an item is about, and the ids of its words. */
export function textOfItem(item: Item): { textId: string; wordIds: string[] } {
  const textId = String(choiceOf(item)?.materialId)
  return { textId, wordIds: texts[textId]?.words ?? [] }
}

const names: Record<number, string> = { 1: '通篇朗读', 2: '逐句跟读', 5: '逐句背诵', 7: '单词朗读' }

/** In which ways the text of an item is practised; undefined for items of other types. */
export const waysOfText = (item: Item): { type: number; name: string }[] | undefined =>
  choiceOf(item)?.materialParams.map(({ practiceType }: { practiceType: number }) => ({
    type: practiceType,
    name: names[practiceType],
  }))

function paragraphsOf(textId: string) {
  const paragraphs: { paragraphId: string; sentenceIds: string[] }[] = []
  for (const [index, { startsParagraph }] of (texts[textId]?.sentences ?? []).entries()) {
    if (startsParagraph)
      paragraphs.push({ paragraphId: `${textId}-p${paragraphs.length + 1}`, sentenceIds: [] })
    paragraphs.at(-1)?.sentenceIds.push(idOf(textId, index))
  }
  return paragraphs
}

interface Choice {
  /** The ways of practising, by the values that the app knows. */
  ways: number[]
  /** Read as one paragraph in place of several. */
  isWhole?: boolean
  /** Only so many sentences from the start. */
  count?: number
}

/** What a teacher has chosen of a text, as homework carries it. */
export function chosenOf(textId: string, { ways, isWhole = false, count }: Choice): string {
  const { sentences = [], words = [] } = texts[textId] ?? {}
  const sentenceIds = sentences.slice(0, count).map((_, index) => idOf(textId, index))
  const contents: Record<number, object> = {
    1: isWhole ? { paragraphType: 1 } : { paragraphType: 2, paragraphs: paragraphsOf(textId) },
    2: { sentenceIds },
    5: { sentenceIds },
    7: { wordList: words.map(id => ({ id })) },
  }
  const materialParams = ways.map(practiceType => ({ practiceType, ...contents[practiceType] }))
  return JSON.stringify({ materialId: textId, materialType: 1, materialParams })
}
