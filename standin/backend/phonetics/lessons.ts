/** A file of the sample content; `planOf` puts its address in the place. */
const media = (file: string) => `media:${file}`

type Material = Record<string, unknown>

/** The kinds of steps, of texts and of files, by the values that the app knows. */
const kinds = { record: 4, select: 9, conjunction: 11, film: 1 }
/**
 * The keys also choose the time for a recording in `library`, so a new unit needs an entry there
 * too.
 */
const units = { word: 1, sentence: 2, paragraph: 3 }
const texts = { normal: 1, question: 2, parse: 3 }

/**
 * `more` comes last, so it can add fields or replace the ones set here.
 */
const text = (showText: string, textType: keyof typeof texts = 'normal', more: Material = {}): Material => ({
  processMaterialType: 2,
  showType: 2,
  textType: texts[textType],
  showText,
  ...more,
})
const sound = (file: string): Material => ({ processMaterialType: 1, mediaUrl: media(file) })
const film = (file: string): Material => ({ processMaterialType: 3, mediaUrl: media(file) })
/**
 * Unlike sounds and films, a picture carries its address in `showText`.
 */
const picture = (file: string): Material => ({ processMaterialType: 4, showText: media(file) })

/** A "*" marks a right option. A file says by its ending what it is. */
function option(each: string, index: number) {
  // The star is cut off before the ending is tested, while `answer` below looks at the uncut text.
  const value = each.replace('*', '')
  const fileType = value.endsWith('.mp3') ? 2 : /\.jpg$/.test(value) ? 3 : null
  // "*word-three-uk.mp3" becomes an empty text with a file of type 2, marked right. Only .mp3 and
  // .jpg count as files; a name with another ending would be shown as text.
  const content = fileType ? { text: '', fileUrl: media(value), fileType } : { text: value, fileUrl: '' }
  return {
    id: `o${index + 1}`,
    ...content,
    answer: each.startsWith('*'),
    seq: index + 1,
    optionType: 'common',
  }
}

/**
 * The question is packed as JSON inside `showText`, always as a list of one. `source` is the word
 * that the options are held against, such as "kite" for the three pictures.
 */
const choice = (options: string[], source = ''): Material => ({
  processMaterialType: 2,
  showType: 3,
  showText: JSON.stringify([
    { id: 'small', text: source, fileUrl: '', optionsTypeList: options.map(option) },
  ]),
})

/**
 * There may be more pieces than the answer needs: of i, sh, f and ch, the last is left over in
 * "fish".
 */
const pieces = (materialList: string[], answerList: string[]): Material => ({
  processMaterialType: 2,
  showType: 12,
  showText: JSON.stringify({ materialList, answerList }),
})

/**
 * The short form in which lessons are written here; `library` turns each step into a process and
 * its answer. Without `answers` the materials are shown again.
 */
interface Step {
  type: keyof typeof kinds
  materials: Material[]
  /** Once it is answered. */
  answers?: Material[]
  /**
   * Only steps made by `read` have it. For the others the time and the spoken part stay undefined
   * and drop out of the JSON.
   */
  reading?: { unit: keyof typeof units; text: string }
}

/**
 * The answer repeats the text that was to be read and adds the tip, if there is one, in place of
 * the materials.
 */
const read = (unit: keyof typeof units, refText: string, materials: Material[], tip = ''): Step => ({
  type: 'record',
  reading: { unit, text: refText },
  materials,
  answers: [text(refText, 'normal', { answerMaterialType: 1 }), ...(tip ? [text(tip, 'parse')] : [])],
})

/** The sound of a material is known by the material. */
const withIds = (materials: Material[], id: string) =>
  materials.map((each, index) => ({ templateMaterialId: `${id}-m${index + 1}`, ...each }))

/**
 * Writes the steps out twice, as processes and as answers, which find each other by the template
 * id. The second step of `plan-short` is process `plan-short-2` with template `plan-short-t2`; its
 * materials begin with `plan-short-2-m1` and its answers with `plan-short-a2-m1`. Contents are
 * JSON within JSON, so a reader has to parse each layer by itself.
 */
const library = (id: string, steps: Step[]) => ({
  id,
  processList: steps.map(({ type, materials, reading }, index) => ({
    id: `${id}-${index + 1}`,
    questionLibId: id,
    templateId: `${id}-t${index + 1}`,
    processTypeId: kinds[type],
    oralTypeVo: reading && {
      id: units[reading.unit],
      refText: reading.text,
      enable: false,
      taskId: `${id}-${index + 1}`,
    },
    content: JSON.stringify({
      processMaterialList: withIds(materials, `${id}-${index + 1}`),
      processTime: reading && { word: 6, sentence: 12, paragraph: 30 }[reading.unit],
    }),
  })),
  answerDataJson: JSON.stringify(
    steps.map(({ materials, answers = materials }, index) => ({
      content: JSON.stringify({
        templateProcessId: `${id}-t${index + 1}`,
        processMaterialList: withIds(answers, `${id}-a${index + 1}`),
      }),
    })),
  ),
})

/**
 * Both plans use this step. That works because `library` only reads it and makes the ids from its
 * own.
 */
const listen: Step = {
  type: 'select',
  materials: [
    text('听一听，你听到的是哪个单词？', 'question'),
    sound('word-ship-uk.mp3'),
    choice(['*ship', 'fish', 'chair']),
    text('ship 里的 sh 发 /ʃ/，放在单词的开头。', 'parse'),
  ],
}

/**
 * The text on show has bold letters, while the text to compare the reading with is the plain
 * "ship".
 */
const readShip = read(
  'word',
  'ship',
  [text('大声读出这个单词', 'question'), text('<b>sh</b>ip'), sound('word-ship-uk.mp3')],
  '发 /ʃ/ 时双唇稍稍突出，声带不振动。',
)

/**
 * Built once on loading, with placeholders for the media. The keys must be the names that `planOf`
 * chooses from.
 */
const plans: Record<string, { name: string; libraries: ReturnType<typeof library>[] }> = {
  whole: {
    name: '第 5 课 认识 /ʃ/ 和 /θ/',
    libraries: [
      library('plan-listen', [
        { type: 'film', materials: [text('先看一看，嘴巴是怎么动的', 'question'), film('lesson-th.mp4')] },
        listen,
        {
          type: 'select',
          materials: [
            text('哪一个是 three？', 'question'),
            choice(['*word-three-uk.mp3', 'word-tea-uk.mp3', 'word-green-uk.mp3']),
            text('three 的开头是 /θ/，舌尖要放在上下齿之间。', 'parse'),
          ],
        },
        {
          type: 'select',
          materials: [
            text('哪张图片里有这个单词？', 'question'),
            choice(['*cover-kite.jpg', 'cover-boat.jpg', 'cover-library.jpg'], 'kite'),
          ],
        },
      ]),
      library('plan-read', [
        {
          type: 'conjunction',
          materials: [
            text('听一听，把字母拼成单词', 'question'),
            sound('word-fish-uk.mp3'),
            pieces(['i', 'sh', 'f', 'ch'], ['fish']),
            text('f-i-sh 连起来读就是 fish。', 'parse'),
          ],
        },
        readShip,
        read(
          'sentence',
          'We built a kite out of paper, string and thin bamboo.',
          [
            text('跟着读一读这句话', 'question'),
            sound('sentence-kite.mp3'),
            text('We built a kite out of paper, string and thin bamboo.'),
          ],
          'thin 的开头是 /θ/。',
        ),
        read('paragraph', 'The fish swims fast. The ship sails at noon. I have three pencils.', [
          text('读一读这段话', 'question'),
          picture('cover-boat.jpg'),
          text('The fish swims fast. The ship sails at noon. I have three pencils.'),
        ]),
      ]),
    ],
  },
  short: {
    name: '音标计划小练习',
    libraries: [
      library('plan-short', [
        listen,
        readShip,
        {
          type: 'conjunction',
          materials: [text('把字母拼成“鱼”', 'question'), pieces(['sh', 'f', 'i'], ['fish'])],
        },
      ]),
    ],
  },
}

/** The questions of an item of the phonetic plan. */
export function planOf(itemId: string, origin: string) {
  // Any other id, even an unknown one, gets the short plan.
  const id = itemId === 'type-26' ? 'whole' : 'short'
  const { name, libraries } = plans[id] ?? {}
  // The replacement below reaches `media:` anywhere, however deep the JSON is nested, so no text
  // of a lesson may contain that word with its colon.
  const paper = { id: `paper-${id}`, name, questionsLibs: libraries }
  // Within the texts of JSON the quotation marks are escaped, once or twice.
  return JSON.parse(JSON.stringify(paper).replaceAll('media:', `${origin}/media/`))
}

const lesson = (id: string, title: string, cover: string, video: string, videoDuration: number) => ({
  id,
  title,
  coverUrl: media(cover),
  videoUrl: media(video),
  videoDuration,
})

/**
 * The first one matters: it is all that `films-one` gets, while every other id gets the three.
 */
const films = [
  lesson('film-ee', '长元音 /iː/：像微笑一样拉开嘴角', 'lesson-ee.webp', 'lesson-ee.mp4', 7.5),
  lesson('film-th', '咬舌音 /θ/ 的发音方法', 'lesson-th.webp', 'lesson-th.mp4', 7.5),
  lesson('film-park', '公园里的单词', 'cover-kite.jpg', 'clip-park.mp4', 14),
]

/** The films of a lesson of the phonetic plan. */
export const filmsOf = (itemId: string, origin: string) =>
  JSON.parse(
    JSON.stringify(itemId === 'films-one' ? films.slice(0, 1) : films).replaceAll(
      'media:',
      `${origin}/media/`,
    ),
  )
