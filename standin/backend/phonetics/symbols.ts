import { wordEntry } from '../words/entry.ts'
import { type Word, words } from '../words/words.ts'

interface Symbol {
  id: string
  name: string
  /** The letters that write the sound. */
  patterns: string[]
  /** How it is made. */
  description: string
}

interface Group {
  id: number
  name: string
  /** The kind of sound; null for one that has no name in the app. */
  type: number | null
  symbols: Symbol[]
}

const group = (id: number, name: string, type: number | null, table: string): Group => ({
  id,
  name,
  type,
  symbols: table
    .trim()
    .split('\n')
    .map((line, index) => {
      const [symbol = '', patterns = '', description = ''] = line.split('|').map(cell => cell.trim())
      return {
        id: `symbol-${id}-${index + 1}`,
        name: `/${symbol}/`,
        patterns: patterns.split(' '),
        description,
      }
    }),
})

const groups: Group[] = [
  group(
    1,
    '长元音',
    0,
    `iː | ee ea | 嘴角向两边拉开，像微笑一样；舌尖抵住下齿，声音拉长。
    ɑː | ar a | 嘴巴自然张大，舌头放平往后缩，声音拉长。
    ɔː | or aw | 双唇收圆并稍稍向前突出，声音拉长。
    uː | oo u ue | 双唇收圆收小，像吹口哨一样，声音拉长。
    ɜː | ir ur or our | 嘴巴微微张开，舌头放平，中间稍稍抬起，声音拉长。`,
  ),
  group(
    2,
    '短元音',
    1,
    `ɪ | i a | 嘴唇微微张开，发音短促有力。
    e | e ea | 嘴巴张开约一个食指宽，舌尖轻抵下齿。
    æ | a | 嘴巴张大，嘴角尽量往两边拉，下巴往下压。
    ʌ | u o | 嘴巴自然张开，舌头放松，发音短促有力。
    ɒ | o a | 嘴巴张大并稍稍收圆，发音短促。
    ʊ | oo u | 双唇稍稍收圆，发音短促，不要拉长。
    ə | er a o | 嘴巴放松，微微张开，轻轻地发出声音。`,
  ),
  group(
    3,
    '双元音',
    2,
    `eɪ | a ai ay | 先发 /e/，再滑向 /ɪ/，前重后轻，前长后短。
    aɪ | i y igh | 先把嘴巴张大发 /a/，再滑向 /ɪ/。
    ɔɪ | oi oy | 先把双唇收圆，再慢慢拉开嘴角，滑向 /ɪ/。
    əʊ | o oa ow | 先放松嘴巴发 /ə/，再把双唇收圆，滑向 /ʊ/。
    aʊ | ou ow | 先把嘴巴张大发 /a/，再把双唇收圆，滑向 /ʊ/。
    ɪə | ear eer | 先发 /ɪ/，再放松嘴巴，滑向 /ə/。
    eə | air ear are | 先发 /e/，再放松嘴巴，滑向 /ə/。
    ʊə | our | 先把双唇收圆发 /ʊ/，再放松嘴巴，滑向 /ə/。`,
  ),
  group(
    4,
    '清辅音',
    3,
    `p | p | 双唇紧闭，突然张开，让气流冲出来，声带不振动。
    t | t | 舌尖抵住上齿龈，突然放开，让气流冲出来。
    k | c k ck | 舌根抬起抵住软腭，突然放开，让气流冲出来。
    f | f ph | 上齿轻轻咬住下唇，让气流从缝隙中通过。
    s | s c | 上下齿轻轻合拢，舌尖靠近上齿龈，让气流通过。
    θ | th | 舌尖放在上下齿之间，让气流从缝隙中通过，声带不振动。
    ʃ | sh ti | 双唇稍稍突出，舌头抬起，像让别人安静时发出的声音。
    tʃ | ch tch t | 舌尖抵住上齿龈后放开，双唇稍稍突出。`,
  ),
  group(
    5,
    '浊辅音',
    4,
    `b | b | 口形和 /p/ 一样，但是声带要振动。
    d | d | 口形和 /t/ 一样，但是声带要振动。
    ɡ | g | 口形和 /k/ 一样，但是声带要振动。
    v | v | 口形和 /f/ 一样，但是声带要振动。
    z | z s | 口形和 /s/ 一样，但是声带要振动。
    ð | th | 口形和 /θ/ 一样，但是声带要振动。
    ʒ | s | 口形和 /ʃ/ 一样，但是声带要振动。
    dʒ | j g dge | 口形和 /tʃ/ 一样，但是声带要振动。`,
  ),
  group(
    6,
    '鼻音',
    5,
    `m | m | 双唇紧闭，让气流从鼻腔出来。
    n | n kn | 舌尖抵住上齿龈，让气流从鼻腔出来。
    ŋ | ng | 舌根抵住软腭，让气流从鼻腔出来。`,
  ),
  group(
    7,
    '半元音',
    6,
    `w | w | 双唇收圆向前突出，很快滑向后面的元音。
    j | y u | 嘴角向两边拉开，很快滑向后面的元音。`,
  ),
  group(8, '舌侧音', null, 'l | l ll | 舌尖抵住上齿龈，让气流从舌头两边出来。'),
]

export const symbols: readonly Symbol[] = groups.flatMap(each => each.symbols)

/** At most so many words for one way of writing a sound. */
const wordsOfPattern = 3

/** The shortest words first in which a syllable has both the sound and the letters. */
const wordsWith = (sound: string, letters: string) =>
  words
    .filter(({ syllables, phonetics }) =>
      syllables.some(
        (each, index) => each.includes(letters) && phonetics.uk[index]?.phonemes.includes(sound),
      ),
    )
    .sort((one, other) => one.name.length - other.name.length)

/** The longest pattern gets a word first, and each word comes once. */
function examplesOf({ name, patterns }: Symbol): Map<string, Word[]> {
  const sound = name.slice(1, -1)
  const taken = new Set<Word>()
  const examples = new Map<string, Word[]>()
  for (const letters of patterns.toSorted((one, other) => other.length - one.length)) {
    const found = wordsWith(sound, letters)
      .filter(word => !taken.has(word))
      .slice(0, wordsOfPattern)
    for (const word of found) taken.add(word)
    examples.set(letters, found)
  }
  return examples
}

/** Not every word is spoken by an American. */
function wordOfSymbol(word: Word, origin: string) {
  const { usaPronunciation, usaPronunciationMd5, ...entry } = wordEntry(word, origin)
  return word.section === 'voice-1' ? entry : { ...entry, usaPronunciation, usaPronunciationMd5 }
}

const headOf = ({ id, name, description }: Symbol, type: number | null, origin: string) => ({
  id,
  name,
  type,
  description,
  url: `${origin}/media/${id}.mp3`,
  // One film has to do for all vowels, and the last sounds have none.
  videoUrl: type === null || type > 4 ? '' : `${origin}/media/lesson-${type < 3 ? 'ee' : 'th'}.mp4`,
})

/** A symbol with its words; undefined when there is none with the id. */
export function symbolOf(id: unknown, origin: string) {
  const type = groups.find(each => each.symbols.some(symbol => symbol.id === id))?.type ?? null
  const symbol = symbols.find(each => each.id === id)
  if (!symbol) return undefined
  const examples = examplesOf(symbol)
  const alphabetList = symbol.patterns
    .map((name, index) => ({
      id: `${symbol.id}-${index + 1}`,
      name,
      seq: index + 1,
      wordList: examples.get(name)?.map(word => wordOfSymbol(word, origin)) ?? [],
    }))
    .filter(({ wordList }) => wordList.length > 0)
  return { ...headOf(symbol, type, origin), alphabetList }
}

/** All symbols by their kinds. `scoreOf` knows how the pupil has read one. */
export const symbolGroups = (origin: string, scoreOf: (id: string) => string | null) =>
  groups.map(({ id, name, type, symbols: ofGroup }) => ({
    id,
    name,
    pronunciationList: ofGroup.map((symbol, index) => ({
      ...headOf(symbol, type, origin),
      seq: index + 1,
      averScore: scoreOf(symbol.id),
    })),
  }))
