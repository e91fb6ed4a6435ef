import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { media } from './media.ts'

/** name, sound mark, meaning, syllables, phonetic parts; words and meanings of all lengths. */
const rows: [name: string, soundMark: string, meaning: string, syllables: string, phonetics: string[]][] = [
  ['kite', 'kaɪt', 'n. 风筝', 'k/ite', ['/k/aɪ/t/']],
  ['breakfast', 'ˈbrekfəst', 'n. 早餐；早饭', 'break/fast', ['/br/e/k/', '', '/f/ə/s/t/']],
  [
    'look forward to hearing from you',
    'lʊk ˈfɔːwəd tə ˈhɪərɪŋ frəm ju',
    '期待收到你的来信（用在书信和电子邮件的末尾，语气礼貌）',
    '',
    [],
  ],
  [
    'extraordinarily',
    'ɪkˈstrɔːdnrəli',
    'adv. 非常；格外；极其；出乎意料地；不同寻常地；特别地，超出了平常的程度',
    'ex/traor/di/nar/i/ly',
    ['/ɪ/k/s/tr/ɔː/d/n/r/ə/l/i/'],
  ],
  ['library', 'ˈlaɪbrəri', 'n. 图书馆；藏书', 'li/bra/ry', ['/l/aɪ/br/ə/r/i/']],
]
const sounds = ['kite', 'breakfast', 'teacher', 'flower', 'library']

const question = (text: string, options: string[], right: number) => ({
  id: `q-${text}`,
  text,
  optionsTypeList: options.map((option, index) => ({
    id: `o-${index}`,
    text: option,
    answer: index === right,
  })),
})

/** Fresh words for a quiz, with both questions and their parts. */
export const quizWords = (): WordDetailsModel[] =>
  rows.map(([name, soundMark, meaning, syllable, phonetics], index) => {
    const others = [1, 2, 3].map(step => rows[(index + step) % rows.length] ?? rows[0])
    const place = (index * 3) % 4
    const options = (own: string, column: 0 | 2) => {
      const wrong = others.flatMap(row => row?.[column] ?? [])
      return [...wrong.slice(0, place), own, ...wrong.slice(place)]
    }
    const audioFile = media(`word-${sounds[index]}-uk`)
    const ukList = phonetics.map(phonetic => ({ phonetic, audioFile }))
    return WordDetailsModel.fromJson({
      id: `w-${name.replaceAll(' ', '-')}`,
      name,
      enSoundMark: soundMark,
      usaSoundMark: soundMark,
      textBookParaphrase: meaning,
      enPronunciation: media(`word-${sounds[index]}-uk`),
      usaPronunciation: media(`word-${sounds[index]}-us`),
      materialType: name.includes(' ') ? 12 : 11,
      type: 1,
      titleType: question(name, options(meaning, 2), place),
      chooseWordTitleType: question(meaning, options(name, 0), place),
      syllableJsonVo: syllable ? { syllable, ukList, usList: [] } : null,
    })
  })
