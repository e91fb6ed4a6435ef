import type { Backend } from '../Backend.ts'

/** name, British and American sound marks, part of speech, meaning. A meaning of several parts has several rows. */
const rows: [name: string, uk: string, us: string, pos: string, meaning: string][] = [
  ['bamboo', 'ˌbæmˈbuː', 'ˌbæmˈbuː', '0', '竹；竹子'],
  ['breakfast', 'ˈbrekfəst', 'ˈbrekfəst', '0', '早餐；早饭'],
  ['bridge', 'brɪdʒ', 'brɪdʒ', '0', '桥；桥梁；起联系作用的事物'],
  ['bridge', 'brɪdʒ', 'brɪdʒ', '2', '消除（隔阂）；弥合（差距）'],
  ['flower', 'ˈflaʊə(r)', 'ˈflaʊər', '0', '花；花朵；开花的植物'],
  ['kite', 'kaɪt', 'kaɪt', '0', '风筝'],
  ['library', 'ˈlaɪbrəri', 'ˈlaɪbreri', '0', '图书馆；藏书'],
  ['teacher', 'ˈtiːtʃə(r)', 'ˈtiːtʃər', '0', '教师；老师'],
  ['window', 'ˈwɪndəʊ', 'ˈwɪndoʊ', '0', '窗；窗户；窗口'],
]

/** The dictionary. */
export function addWords(backend: Backend): void {
  const sound = (name: string, accent: string) => `${backend.origin}/media/word-${name}-${accent}.mp3`

  backend.route('/apiv2/student/word/detailByName', ({ data }) => {
    const found = rows.filter(([name]) => name === String(data.name).toLowerCase())
    const [first] = found
    if (!first) return null
    const [name, enSoundMark, usaSoundMark] = first
    return {
      id: `w-${name}`,
      name,
      enSoundMark,
      usaSoundMark,
      enPronunciation: sound(name, 'uk'),
      usaPronunciation: sound(name, 'us'),
      translate: JSON.stringify(found.map(([, , , pos, translate]) => ({ pos, translate }))),
    }
  })
}
