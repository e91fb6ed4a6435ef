import { extras } from './extras.ts'
import { md5OfSound } from './sounds.ts'
import { type Accent, type Word, words } from './words.ts'

/** The codes of the parts of speech, by their place. */
const partsOfSpeech = ['n.', 'v.', 'vt.', 'vi.', 'adj.', 'adv.']

/** "v. 回答 n. 答案" has two meanings; that of a phrase has no part of speech. */
const meaningsOf = ({ meaning }: Word) =>
  [...meaning.matchAll(/([a-z]+\.) ([^a-z]+)/g)].map(([, pos = '', translate = '']) => ({
    pos,
    translate: translate.trim(),
  }))

const pairs = (list: [string, string][] = []) => list.map(([key, value]) => ({ key, value }))

/** Four options out of the unit, the right one among them; the same ones every time. */
function question(word: Word, ask: 'word' | 'meaning') {
  const ofUnit = words.filter(({ section }) => section.split('-')[0] === word.section.split('-')[0])
  const index = ofUnit.indexOf(word)
  const others = [3, 7, 12].map(step => ofUnit[(index + step) % ofUnit.length] ?? word)
  const options = others.toSpliced(index % 4, 0, word)
  const textOf = ({ name, meaning }: Word) => (ask === 'word' ? name : meaning)
  return {
    id: `${word.id}-${ask}`,
    text: ask === 'word' ? word.meaning : word.name,
    optionsTypeList: options.map(each => ({
      id: each.id,
      text: textOf(each),
      answer: each === word,
      isChoice: false,
    })),
  }
}

const sayings = ({ phrase }: Word) => {
  const [, text = '', translation = ''] = /^([\w' ]+?) ?([^\w' ].*)$/.exec(phrase) ?? []
  return phrase ? pairs([[text, translation]]) : []
}

const soundAt = (origin: string, name: string) => `${origin}/media/${name}.mp3`
const soundOf = ({ id }: Word, accent: Accent) => `word-${id.slice(2)}-${accent}`

/** What every list of words says of one. */
export function wordHead(word: Word, origin: string) {
  const { id, name, marks, meaning } = word
  return {
    id,
    name,
    enSoundMark: marks.uk,
    usaSoundMark: marks.us,
    enPronunciation: soundAt(origin, soundOf(word, 'uk')),
    usaPronunciation: soundAt(origin, soundOf(word, 'us')),
    translate: JSON.stringify(
      meaningsOf(word).map(each => ({ ...each, pos: String(partsOfSpeech.indexOf(each.pos)) })),
    ),
    textBookParaphrase: meaning,
    materialType: word.syllables.length > 0 ? 11 : 12,
  }
}

/** The whole entry of the dictionary, with its questions. */
export function wordEntry(word: Word, origin: string) {
  const { name, syllables, phonetics, meaning, example } = word
  const { synonyms, differences, roots, derivative = '' } = extras[name] ?? {}
  const phoneticList = (accent: Accent) =>
    phonetics[accent].map(({ phonemes, sound }) => ({
      phonetic: phonemes.join('/'),
      audioFile: soundAt(origin, sound),
    }))
  const [text, translation] = example
  const entries = meaningsOf(word).map(({ pos, translate }, index) => ({
    title: `${index + 1}. ${pos}`,
    numList: [{ subTitle: translate, exampleList: index === 0 ? pairs([[text, translation]]) : [] }],
  }))
  return {
    ...wordHead(word, origin),
    enPronunciationMd5: md5OfSound(soundOf(word, 'uk')),
    usaPronunciationMd5: md5OfSound(soundOf(word, 'us')),
    paraphrase: `${meaning}${derivative}`,
    groupsList: JSON.stringify(sayings(word)),
    synonymsList: JSON.stringify(pairs(synonyms)),
    discriminateList: JSON.stringify(
      (differences ?? []).map(({ list, ...rest }) => ({ ...rest, list: pairs(list) })),
    ),
    rootsList: JSON.stringify(pairs(roots)),
    conllinsList: JSON.stringify(
      entries.length > 0
        ? entries
        : [{ title: meaning, numList: [{ subTitle: '', exampleList: pairs([[text, translation]]) }] }],
    ),
    syllableJsonVo:
      syllables.length > 0
        ? { syllable: syllables.join('/'), ukList: phoneticList('uk'), usList: phoneticList('us') }
        : null,
    /** The last unit is taught with its American sounds. */
    type: word.section.startsWith('ideas') ? 0 : 1,
    oralEvaluateTime: syllables.length > 0 ? 6 : 10,
    titleType: question(word, 'meaning'),
    chooseWordTitleType: question(word, 'word'),
  }
}

/** Undefined when there is no word with the id. */
export function wordEntryOf(id: unknown, origin: string) {
  const word = words.find(each => each.id === id)
  return word && wordEntry(word, origin)
}
