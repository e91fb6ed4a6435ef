import { Readable } from 'node:stream'
import { sendPart } from '../../sendPart.ts'
import { type Backend, type Call, Refusal } from '../Backend.ts'
import { wordEntry, wordHead } from '../words/entry.ts'
import { PupilWords } from '../words/PupilWords.ts'
import { sounds } from '../words/sounds.ts'
import { words } from '../words/words.ts'

const pictures = new Set(['butterfly', 'flower', 'kite', 'umbrella'])

const wordOf = (id: unknown) => words.find(each => each.id === id)

/** The dictionary, and the words that a pupil has collected. */
export function addWords(backend: Backend): void {
  const { origin } = backend
  for (const [name, content] of sounds) {
    backend.page(`/media/${name}.mp3`, (request, response) =>
      sendPart(request, response, {
        type: 'audio/mpeg',
        size: content.length,
        read: (start, end) => Readable.from([content.subarray(start, end + 1)]),
      }),
    )
  }

  backend.route('/apiv2/student/word/detailByName', ({ data }) => {
    const wanted = String(data.name).toLowerCase()
    const word = words.find(({ name }) => name === wanted || `${name}s` === wanted)
    if (!word) return null
    const picture = pictures.has(word.name) ? `${origin}/media/word-${word.name}.svg` : null
    return { ...wordHead(word, origin), pictureUrl: picture }
  })
  backend.route('/word/selectByPrimaryKey', call => {
    const word = wordOf(call.data.id)
    if (!word) return new Refusal(30, '单词不存在')
    return { ...wordEntry(word, origin), isStrangeWord: PupilWords.of(call).isStrange(word) ? '1' : '0' }
  })
  backend.route('/word/findListByIds', ({ data }) =>
    String(data.wordIds)
      .split(',')
      .flatMap(id => wordOf(id) ?? [])
      .map(word => wordEntry(word, origin)),
  )
  backend.route('/strangeWordBook/add', changeStrangeWords)
  backend.route('/apiv2/student/strangeWord/search', call => {
    const { orderSort, page, pageSize, studentId } = call.data
    const found = PupilWords.of(call).strangeWords
    const sorted = orderSort === 'asc' ? found.toReversed() : found
    const [number, size] = [Number(page), Number(pageSize)]
    return {
      total: found.length,
      pageContents: sorted.slice((number - 1) * size, number * size).map(({ word, createAt }) => {
        const { id, enSoundMark, ...head } = wordHead(word, origin)
        return {
          ...head,
          wordId: id,
          userId: studentId,
          enSoundmark: enSoundMark,
          createAt,
          updateAt: createAt,
        }
      }),
    }
  })
}

/** With the state "1" it takes the words out. */
function changeStrangeWords(call: Call) {
  const own = PupilWords.of(call)
  for (const word of String(call.data.wordIds)
    .split(',')
    .flatMap(id => wordOf(id) ?? [])) {
    if (call.data.state === '1') own.forget(word)
    else own.collect(word)
  }
  return true
}
